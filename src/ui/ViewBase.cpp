#include "ui/ViewBase.h"

#include <fmt/format.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/Objects.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

void ViewBase::Show(std::optional<ViewFactory::ViewId> lastView) {
    if (lastView) LastView = lastView;
    Root.SetActive(true);
    OnShow();
}

void ViewBase::Hide() {
    OnHide();
    if (IsKept()) return Root.SetActive(false);
    Destroy();
    Engine::Destroy(Root);
}

Engine::SceneObject& ViewBase::FindObject(std::string_view path) const {
    if (path.empty()) return Root;
    if (Engine::SceneObject* const found = Root.Child(path)) return *found;
    if (Engine::SceneObject* const found = Root.Find(path)) return *found;
    TellMissing(path, "object");
    Engine::SceneObject& unseen = Engine::CreateWidget(std::string(path), &Root.GetTransform());
    unseen.GetTransform().SetLocalScale({});
    return unseen;
}

void ViewBase::TellMissing(std::string_view path, std::string_view what) const {
    Engine::Log::Write(Engine::LogLevel::Error,
                       fmt::format("{}: /{}: the screen needs this {}",
                                   Engine::Assets::FileOf(ViewFactory::Address(ViewId)), path, what));
}

}  // namespace Ashvane
