/*
 * Turns addresses into objects in the scene and gives loaded things back. Instantiate only queues
 * a function in the world's AssetStore; when it runs, it holds the template, hands it to Spawn and
 * reports the outcome through the request's state, the listener and the promise. Spawn copies the
 * template's tree and lets the copy share the template's load.
 */
#include "engine/assets/Assets.h"

#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

Pending<> Assets::Initialise() {
    Promise<> ready;
    ready.Set({});
    return ready.Result();
}

bool Assets::Exists(std::string_view addressOrLabel) { return PerWorld<AssetStore>().Knows(addressOrLabel); }
std::string Assets::FileOf(std::string_view address) { return PerWorld<AssetStore>().FileOf(address); }

Request<SceneObject> Assets::Instantiate(std::string_view address, At where, Listener<SceneObject*> done) {
    const auto state = std::make_shared<Detail::RequestState<SceneObject>>();
    const Promise<SceneObject*> promise;
    state->Answer = promise.Result();
    // Noted now because the parent may be destroyed before the queue gets here. `parent` is then
    // empty, which must count as a failure and not as a wish for no parent.
    const bool underParent = where.Parent != nullptr;
    const Ref<Transform> parent = where.Parent;
    const auto complete = [=, key = std::string(address)](AssetStore&) {
        const bool wanted = !state->Released && !done.Gone() && (!underParent || parent);
        // `original` ends with this block. The template stays loaded after that because Spawn has
        // given the instance its own share.
        if (const auto original = wanted ? Held<Template>::Now(key) : Held<Template>()) {
            state->Result = &Spawn(*original.Get(), {parent.Get(), where.Position, where.Rotation});
        }
        // Set before the listener runs, so that a listener that looks at its request sees the
        // final state.
        state->Status = state->Result ? RequestStatus::Succeeded : RequestStatus::Failed;
        Guard::Run([&] { done(state->Result.Get()); });
        promise.SetNow(state->Result.Get());
    };
    PerWorld<AssetStore>().Queue(address, complete);
    return Request<SceneObject>(state);
}

SceneObject& Assets::Spawn(const Template& original, At where) {
    std::unique_ptr<SceneObject> tree = Copy(original.Original());
    tree->Origin = PerWorld<AssetStore>().ShareAgain(original);
    SceneObject& instance = *tree;
    // Without a position or rotation the template's local pose stays, so nothing has to be done
    // before waking.
    if (!where.Position && !where.Rotation) return AddToScene(std::move(tree), where.Parent);
    // OnWake must see the given world pose. So the instance stays inactive until it has its parent and pose.
    const bool active = instance.Active();
    instance.SetActive(false);
    AddToScene(std::move(tree), where.Parent);
    if (where.Position) instance.GetTransform().SetPosition(*where.Position);
    if (where.Rotation) instance.GetTransform().SetRotation(*where.Rotation);
    // Restores the authored state: an instance of an inactive template stays inactive.
    instance.SetActive(active);
    return instance;
}

void Assets::Release(SceneObject* instance) {
    if (instance != nullptr) Destroy(*instance);
}

void Assets::Release(Asset* asset) {
    if (asset != nullptr) PerWorld<AssetStore>().Release(*asset);
}

}  // namespace Ashvane::Engine
