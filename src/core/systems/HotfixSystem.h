#pragma once

#include "core/systems/SystemBase.h"
#include "engine/assets/DataAssets.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Makes the asset store ready and puts in the patch, if the game was shipped with one. Nearly every other system waits
// for it, so their start work may be patched too.
class HotfixSystem : public SystemBase {
protected:
    void Start() override;

private:
    void AddressableInitComplete(const Engine::Pending<>& outcome);
    void HotfixCallBack(Engine::BytesAsset* patch);
};

}  // namespace Ashvane
