#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Runs a ring of light over a room that is cleared. Nobody can act meanwhile.
class ScanSystem : public SystemBase {
public:
    void StartScan(Engine::Vector3 scanCenter, Engine::Listener<> completeCallback = {});
    void EndScan();  // the look of a room that the hero has just entered

protected:
    void Start() override;

private:
    Engine::Routine Scan(Engine::Listener<> completeCallback);

    float m_ScanDuration = 1;   // seconds
    float m_ScanStartTime = 0;  // game time of the last one's begin
};

}  // namespace Ashvane
