#pragma once

#include "core/systems/SystemBase.h"
#include "engine/assets/DataAssets.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Initialises the asset store and applies the patch if the game was shipped with one. Nearly every other system waits
// for this system, so that a patch can also change how they start.
class HotfixSystem : public SystemBase {
protected:
    void Start() override;

private:
    void AddressableInitComplete(const Engine::Pending<>& outcome);
    void HotfixCallBack(Engine::BytesAsset* patch);
};

}  // namespace Ashvane
