#include "core/helpers/LayerDefine.h"

#include "engine/base/PerWorld.h"
#include "engine/scene/Layers.h"

namespace Ashvane {

namespace {

struct Known {
    LayerDefine Default{"Default"}, UI{"UI"}, Player{"Player"}, Monster{"Monster"}, Interactor{"Interactor"},
        Pillar{"Pillar"}, Bullet{"Bullet"}, Ground{"Ground"};
};

}  // namespace

LayerDefine::LayerDefine(std::string_view name) : Index(Engine::LayerIndex(name)), Mask(Engine::LayerMask(Index)) {}

const LayerDefine& LayerDefine::Default() { return Engine::PerWorld<Known>().Default; }
const LayerDefine& LayerDefine::UI() { return Engine::PerWorld<Known>().UI; }
const LayerDefine& LayerDefine::Player() { return Engine::PerWorld<Known>().Player; }
const LayerDefine& LayerDefine::Monster() { return Engine::PerWorld<Known>().Monster; }
const LayerDefine& LayerDefine::Interactor() { return Engine::PerWorld<Known>().Interactor; }
const LayerDefine& LayerDefine::Pillar() { return Engine::PerWorld<Known>().Pillar; }
const LayerDefine& LayerDefine::Bullet() { return Engine::PerWorld<Known>().Bullet; }
const LayerDefine& LayerDefine::Ground() { return Engine::PerWorld<Known>().Ground; }

}  // namespace Ashvane
