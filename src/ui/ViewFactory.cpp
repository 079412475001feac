#include "ui/ViewFactory.h"

#include <map>

#include "engine/base/PerWorld.h"
#include "engine/data/Enums.h"
#include "ui/ViewBase.h"

DESCRIBE_ENUM(Ashvane::ViewFactory::ViewId, ASHVANE_SCREENS);

namespace Ashvane {

namespace {

struct Screens {
    std::map<ViewFactory::ViewId, ViewFactory::Maker> Makers;
};

}  // namespace

std::string ViewFactory::Address(ViewId viewId) { return Engine::EnumName(viewId); }

void ViewFactory::Add(ViewId viewId, Maker maker) { Engine::PerWorld<Screens>().Makers[viewId] = maker; }

bool ViewFactory::Knows(ViewId viewId) { return Engine::PerWorld<Screens>().Makers.contains(viewId); }

std::vector<ViewFactory::ViewId> ViewFactory::Known() {
    std::vector<ViewId> known;
    for (const auto& [viewId, maker] : Engine::PerWorld<Screens>().Makers) known.push_back(viewId);
    return known;
}

std::unique_ptr<ViewBase> ViewFactory::GenerateView(ViewId viewId, Engine::SceneObject& root) {
    return Knows(viewId) ? Engine::PerWorld<Screens>().Makers[viewId](viewId, root) : nullptr;
}

}  // namespace Ashvane
