#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/render/FrameData.h"
#include "engine/render/ModelMaterials.h"
#include "engine/render/Shader.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

// A renderer's own copy of a material. `Destroy` can end it before the renderer; the memory stays until then.
class Renderer::Instance : public Material, public Disposable {
public:
    explicit Instance(const Material& original) : Material(original) { Name = original.Name + " (Instance)"; }
    void Dispose() override { End(); }
};

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

void Renderer::OnEnable() { LiveList<Renderer>::Enter(*this); }
void Renderer::OnDisable() { LiveList<Renderer>::Leave(*this); }

void Renderer::SetShape(const Model* model) {
    m_Model = model;
    m_Current.clear();
    m_Joints.clear();
}

std::vector<Ref<Material>> Renderer::SharedMaterials() const {
    const Model* const model = m_Model.Get();
    if (model == nullptr) return m_Materials;
    std::vector<Ref<Material>> shared(model->Materials.size());
    for (std::size_t i = 0; i < shared.size(); i++) {
        const bool replaced = i < m_Materials.size() && m_Materials[i];
        shared[i] = replaced ? m_Materials[i].Get() : &PerWorld<ModelMaterials>().Of(*model, i);
    }
    return shared;
}

std::vector<Ref<Material>> Renderer::Materials() {
    if (m_Current.empty()) m_Current = SharedMaterials();
    for (Ref<Material>& slot : m_Current) {
        if (!slot || dynamic_cast<Instance*>(slot.Get()) != nullptr) continue;
        slot = m_Own.emplace_back(std::make_unique<Instance>(*slot)).get();
    }
    return m_Current;
}

void Renderer::SetMaterials(std::vector<Ref<Material>> materials, float seconds) {
    if (materials == m_Current) return;
    const Model* const model = m_Model.Get();
    std::vector<Color> shown(model != nullptr && seconds > 0 ? model->Materials.size() : 0);
    for (std::size_t i = 0; i < shown.size(); i++) shown[i] = Look(i, {}).Tint;
    m_FormerTints = std::move(shown);
    m_Current = std::move(materials);
    m_Changed = Time::Now();
    m_ChangeTime = seconds;
}

const Material* Renderer::Shown(std::size_t slot) const {
    if (slot < m_Current.size() && m_Current[slot]) return m_Current[slot].Get();
    if (slot < m_Materials.size() && m_Materials[slot]) return m_Materials[slot].Get();
    return &PerWorld<ModelMaterials>().Of(*m_Model, slot);
}

Surface Renderer::Look(std::size_t slot, Color tint) const {
    Surface look = Shown(slot)->Look(tint);
    if (slot >= m_FormerTints.size()) return look;
    const float passed = Time::Now() - m_Changed;
    if (passed >= m_ChangeTime) return look;
    look.Tint = Lerp(m_FormerTints[slot] * tint, look.Tint, passed / m_ChangeTime);
    if (look.Way == Surface::Kind::Solid && look.Tint.a < 1) look.Way = Surface::Kind::Fading;
    look.Covers = look.Tint.a > 0.5f;  // otherwise the inside of a solid figure would show at once
    return look;
}

void Renderer::Fill(Figure& figure) {
    const Model& model = *m_Model;
    figure.Id = InstanceId();
    figure.Shape = &model;
    figure.Layer = Object().Layer;
    figure.World = GetTransform().WorldMatrix();
    figure.Surfaces.resize(model.Materials.size());
    const Color tint = ToLinear(m_Tint);
    for (std::size_t i = 0; i < figure.Surfaces.size(); i++) {
        figure.Surfaces[i] = Look(i, tint);
    }
    figure.Bones.clear();
    if (model.Skins.empty()) return;

    if (m_Joints.empty()) FindJoints();
    const Matrix4 toFigure = Inverse(figure.World);
    for (const Ref<Transform>& joint : m_Joints) {
        figure.Bones.push_back(joint ? toFigure * joint->WorldMatrix() : Identity4());
    }
}

// Finds the joint objects below this object by the names of the model's nodes.
void Renderer::FindJoints() {
    const Model& model = *m_Model;
    std::vector<SceneObject*> objects(model.Nodes.size());
    for (std::size_t i = 0; i < objects.size(); i++) {
        const ModelNode& node = model.Nodes[i];
        SceneObject* const parent = node.Parent < 0 ? &Object() : objects[std::size_t(node.Parent)];
        if (parent != nullptr) objects[i] = parent->Child(node.Name);
    }
    for (const int joint : model.Skins.front().Joints) {
        SceneObject* const object = objects[std::size_t(joint)];
        m_Joints.push_back(object != nullptr ? &object->GetTransform() : nullptr);
    }
}

}  // namespace Ashvane::Engine
