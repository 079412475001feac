#pragma once

#include "core/systems/SystemBase.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// Makes the asset store ready. Nearly every other system waits for it.
class HotfixSystem : public SystemBase {
protected:
    void Start() override;

private:
    void AddressableInitComplete(const Engine::Pending<>& outcome);
};

}  // namespace Ashvane
