/*
 * Resolves the game's layer names to indices and masks, and hands out references into one shared
 * `KnownLayers` object obtained from `PerWorld`.
 */
#include "core/helpers/LayerDefine.h"

#include "engine/base/PerWorld.h"
#include "engine/scene/Layers.h"

namespace Ashvane {

// Creating this object looks up all eight names together. A new layer needs a member here and an
// accessor below.
struct KnownLayers {
    LayerDefine Default{"Default"}, UI{"UI"}, Player{"Player"}, Monster{"Monster"}, Interactor{"Interactor"},
        Pillar{"Pillar"}, Bullet{"Bullet"}, Ground{"Ground"};
};

// `Mask` is computed from `Index`, so `Index` must stay declared before it: members are
// initialized in the order of their declaration.
LayerDefine::LayerDefine(std::string_view name) : Index(Engine::LayerIndex(name)), Mask(Engine::LayerMask(Index)) {}

const LayerDefine& LayerDefine::Default() { return Engine::PerWorld<KnownLayers>().Default; }
const LayerDefine& LayerDefine::UI() { return Engine::PerWorld<KnownLayers>().UI; }
const LayerDefine& LayerDefine::Player() { return Engine::PerWorld<KnownLayers>().Player; }
const LayerDefine& LayerDefine::Monster() { return Engine::PerWorld<KnownLayers>().Monster; }
const LayerDefine& LayerDefine::Interactor() { return Engine::PerWorld<KnownLayers>().Interactor; }
const LayerDefine& LayerDefine::Pillar() { return Engine::PerWorld<KnownLayers>().Pillar; }
const LayerDefine& LayerDefine::Bullet() { return Engine::PerWorld<KnownLayers>().Bullet; }
const LayerDefine& LayerDefine::Ground() { return Engine::PerWorld<KnownLayers>().Ground; }

}  // namespace Ashvane
