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
struct Surface;

// Shows a model at its object. Disabling it only hides the model; its animation goes on.
class Renderer : public Component, public ShowsModel, public Tinted {
public:
    Renderer();
    ~Renderer() override;

    std::vector<Ref<Material>> SharedMaterials() const;  // the authored ones, otherwise the model's own
    std::vector<Ref<Material>> Materials();              // this renderer's own copies; the first call creates them
    // One for each material slot. Their colours and transparency replace the present ones within so many seconds.
    void SetMaterials(std::vector<Ref<Material>>, float seconds = 0);

    const Model* ShownModel() const override { return m_Model.Get(); }
    void SetShape(const Model* model);

    void Fill(Figure& figure);  // writes its data for the frame

    Color TrackTint() const override { return m_Tint; }
    void SetTrackTint(Color tint) override { m_Tint = tint; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    DESCRIBED(Renderer);
    class Instance;

    const Material* Shown(std::size_t slot) const;
    Surface Look(std::size_t slot, Color tint) const;
    void FindJoints();

    Ref<const Model> m_Model;
    std::vector<Ref<Material>> m_Materials;  // authored materials, which replace the model's
    std::vector<Ref<Material>> m_Current;    // own copies or those that were set; empty while the shared ones are shown
    std::vector<Color> m_FormerTints;        // of each slot when the materials were set
    float m_Changed = 0, m_ChangeTime = 0;   // when the materials were set, and for how long they blend, in seconds
    std::vector<std::unique_ptr<Instance>> m_Own;
    std::vector<Ref<Transform>> m_Joints;  // joints of the model's skin
    Color m_Tint;                          // tint set by animation tracks, multiplied with that of the materials
};

}  // namespace Ashvane::Engine
