#include "engine/render/RenderKinds.h"

#include "engine/assets/AssetReferences.h"
#include "engine/assets/JointObjects.h"
#include "engine/assets/TreeReader.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/render/DescribeRender.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteAtlas.h"

namespace Ashvane::Engine {

namespace {

void ShowModel(const Json& address, SceneObject& object, Faults& faults) {
    const Model* const model = HoldNamed<Model>(address.ValueText(), address, faults);
    if (model == nullptr) return;
    Renderer& renderer = model->Skins.empty() ? object.Add<Renderer>() : object.Add<SkinnedRenderer>();
    renderer.SetShape(model);
    AddJoints(*model, object);
}

// Shows other models in an instance of a template: {"models/Wall.glb": "models/Wall_Bronze.glb"}. They must have the
// same materials.
void ReplaceModels(const Json& others, SceneObject& instance, Faults& faults) {
    for (Renderer* const renderer : instance.Below<Renderer>(true)) {
        const Model* const model = renderer->ShownModel();
        if (model == nullptr || !others.Has(model->Address)) continue;
        const Json& address = others[model->Address];
        if (const Model* const other = HoldNamed<Model>(address.ValueText(), address, faults))
            renderer->SetShape(other);
    }
}

}  // namespace

void AddRenderKinds() {
    Kinds<Component>::Add<Renderer>("Renderer");
    Kinds<Component>::Add<SkinnedRenderer>("SkinnedRenderer");
    Kinds<Component>::Add<Light>("Light");
    Kinds<Component>::Add<Camera>("Camera");
    Kinds<Component>::Add<ParticleSystem>("ParticleSystem");
    Kinds<Component>::Add<Trail>("Trail");
    Kinds<Component>::Add<VolumeSettings>("VolumeSettings");
    Kinds<Asset>::Add<Material>("material");
    Kinds<Asset>::Add<PostProfile>("post-processing profile");
    Kinds<Asset>::Add<Sprite>("sprite");
    Kinds<Asset>::Add<Texture>("texture");
    Kinds<Asset>::Add<SpriteAtlas>("sprite atlas");
    PerWorld<ObjectKeys>().Add("model", &ShowModel);
    PerWorld<ObjectKeys>().Add("models", &ReplaceModels);
}

}  // namespace Ashvane::Engine
