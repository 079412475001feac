/*
 * Draws area hits as images on a canvas that lies on the ground. The Draw overloads turn a shape
 * into one or two pooled images, which an Agent holds until its Release gives them back. The
 * canvas and the pool exist once per world, and whether the canvas is active doubles as the on/off
 * switch.
 */
#include "combat/area/DamageDetectorPreviewer.h"

#include <algorithm>
#include <cmath>

#include "core/pools/AbstractPool.h"
#include "engine/assets/Assets.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// Hides images on release and reuses them, so redrawing a moving shape needn't create new ones.
// Canvas must be set before Get, because new images become its children.
class DamagePreviewImages : public AbstractPool<Engine::Image> {
public:
    Engine::Ref<Engine::Transform> Canvas;  // lies flat on the ground: its x and y are the world's x and z

protected:
    Engine::Image& NewItem() override { return Engine::CreateWidget("Shape", Canvas.Get()).Add<Engine::Image>(); }
    void OnGet(Engine::Image& image) override { image.Object().SetActive(true); }
    void OnRelease(Engine::Image& image) override { image.Object().SetActive(false); }
};

namespace {

constexpr Engine::Color Red{1, 0, 0, 1}, White{1, 1, 1, 1};

Engine::Sprite* Disc() { return Engine::Assets::Resource<Engine::Sprite>("circle"); }

Engine::Image* Draw(Engine::Sprite* picture, Engine::Color tint, Engine::Vector2 position, Engine::Vector2 size,
                    float heading, float fill = 1) {
    DamageDetectorPreviewer::ValidateCanvas();
    Engine::Image& image = Engine::PerWorld<DamagePreviewImages>().Get();
    image.Picture = picture;  // nullptr for a plain surface
    image.Tint = tint;
    image.Mode = Engine::FillMode::Round;
    image.Fill = fill;
    Engine::RectTransform& transform = *Engine::RectTransform::Of(&image.GetTransform());
    transform.AnchoredPosition = position;
    transform.Size = size;
    // A heading turns z towards x, while a canvas angle turns x towards y, which stands for z
    // here, so the sign flips.
    transform.SetLocalRotation(Engine::FromEuler({0, 0, -heading}));
    transform.SetSiblingIndex(-1);  // in front of earlier shapes
    return &image;
}

}  // namespace

void DamageDetectorPreviewer::ValidateCanvas() {
    DamagePreviewImages& images = Engine::PerWorld<DamagePreviewImages>();
    if (images.Canvas) return;
    // The pooled images belonged to the former canvas, so they can't serve the new one.
    images.Clear();
    Engine::SceneObject& canvas = Engine::CreateWidget("DamageMakerPreviewer");
    canvas.SetActive(false);
    Engine::Persist(canvas);
    images.Canvas = &canvas.GetTransform();
    canvas.GetTransform().SetLocalPosition({0, 0.1f, 0});
    canvas.GetTransform().SetLocalRotation(Engine::FromEuler({90, 0, 0}));
}

// Does nothing before ValidateCanvas has created the canvas.
void DamageDetectorPreviewer::Enable(bool enable) {
    if (const Engine::Ref<Engine::Transform>& canvas = Engine::PerWorld<DamagePreviewImages>().Canvas) {
        canvas->Object().SetActive(enable);
    }
}

bool DamageDetectorPreviewer::IsEnabled() {
    const Engine::Ref<Engine::Transform>& canvas = Engine::PerWorld<DamagePreviewImages>().Canvas;
    return canvas && canvas->Object().Active();
}

DamageDetectorPreviewer::Agent DamageDetectorPreviewer::Draw(const CheckBoxUtility::Shape& shape) {
    return std::visit([](const auto& kind) { return Draw(kind); }, shape);
}

DamageDetectorPreviewer::Agent DamageDetectorPreviewer::Draw(const CheckBoxUtility::Square& square) {
    // The qualified name is needed because the class's own Draw overloads hide the helper. A
    // single image goes into img1, which the handler tests to see whether there is a drawing.
    return {Ashvane::Draw(nullptr, Red, square.Position, square.Scale, square.Roation), nullptr};
}

DamageDetectorPreviewer::Agent DamageDetectorPreviewer::Draw(const CheckBoxUtility::Circle& circle) {
    // The image is sized by the diameter: a radius of 3 gives 6 by 6.
    const float size = 2 * circle.Radius;
    return {Ashvane::Draw(Disc(), Red, circle.Position, {size, size}, 0), nullptr};
}

// Draws the whole sector in red, then its inner part in white on top.
DamageDetectorPreviewer::Agent DamageDetectorPreviewer::Draw(const CheckBoxUtility::Sector& sector) {
    // The pie starts at the smaller angle: 30 and 120 degrees give a start of 30 and a fill of 90
    // / 360 = 0.25.
    const float from = std::min(sector.minAxiesAngle, sector.maxAxiesAngele);
    const float part = std::abs(sector.maxAxiesAngele - sector.minAxiesAngle) / 360;
    const auto pie = [&](Engine::Color tint, float radius) {
        return Ashvane::Draw(Disc(), tint, sector.Position, {2 * radius, 2 * radius}, from, part);
    };
    Engine::Image* const whole = pie(Red, sector.MaxDistance);
    return {whole, pie(White, sector.MinDistance)};
}

// Also empties both references, so that a later test of img1 finds nothing left to release.
void DamageDetectorPreviewer::Agent::Release() {
    for (Engine::Ref<Engine::Image>* image : {&img1, &img2}) {
        Engine::PerWorld<DamagePreviewImages>().Release(image->Get());
        *image = nullptr;
    }
}

}  // namespace Ashvane
