#include "ui/ViewFactory.h"

#include <map>

#include "engine/base/PerWorld.h"
#include "engine/data/Enums.h"
#include "ui/ViewBase.h"

DESCRIBE_ENUM(Ashvane::ViewFactory::ViewId, ASHVANE_SCREENS);

namespace Ashvane {

struct KnownScreens {
    std::map<ViewFactory::ViewId, ViewFactory::Maker> Makers;
};

std::string ViewFactory::Address(ViewId viewId) { return Engine::EnumName(viewId); }

void ViewFactory::Add(ViewId viewId, Maker maker) { Engine::PerWorld<KnownScreens>().Makers[viewId] = maker; }

bool ViewFactory::Knows(ViewId viewId) { return Engine::PerWorld<KnownScreens>().Makers.contains(viewId); }

std::vector<ViewFactory::ViewId> ViewFactory::Known() {
    std::vector<ViewId> known;
    for (const auto& [viewId, maker] : Engine::PerWorld<KnownScreens>().Makers) known.push_back(viewId);
    return known;
}

std::unique_ptr<ViewBase> ViewFactory::GenerateView(ViewId viewId, Engine::SceneObject& root) {
    return Knows(viewId) ? Engine::PerWorld<KnownScreens>().Makers[viewId](viewId, root) : nullptr;
}

}  // namespace Ashvane
