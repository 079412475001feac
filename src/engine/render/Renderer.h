#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Tinted.h"
#include "engine/assets/Model.h"
#include "engine/assets/ShowsModel.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

struct Figure;

// Shows a model where its object stands. Hidden while it is disabled; what moves it goes on.
class Renderer : public Component, public ShowsModel, public Tinted {
public:
    Renderer();
    ~Renderer() override;

    std::vector<Ref<Material>> SharedMaterials() const;  // as authored, else the model's own
    std::vector<Ref<Material>> Materials();         // instances of this renderer, made when they are first asked for
    void SetMaterials(std::vector<Ref<Material>>);  // slot by slot

    const Model* ShownModel() const override { return m_Model.Get(); }
    void SetShape(const Model* model);

    void Fill(Figure& figure);  // for the frame's picture

    Color TrackTint() const override { return m_Tint; }
    void SetTrackTint(Color tint) override { m_Tint = tint; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    DESCRIBED(Renderer);
    class Instance;

    const Material* Shown(std::size_t slot) const;
    void FindJoints();

    Ref<const Model> m_Model;
    std::vector<Ref<Material>> m_Materials;  // authored: replace the model's
    std::vector<Ref<Material>> m_Current;    // empty until something else than the shared ones is shown
    std::vector<std::unique_ptr<Instance>> m_Own;
    std::vector<Ref<Transform>> m_Joints;  // of the model's skin
    Color m_Tint;                          // of tracks, on top of the materials'
};

}  // namespace Ashvane::Engine
