#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Plays the scan: a ring of light closes in over a cleared room. The player has no control meanwhile.
class ScanSystem : public SystemBase {
public:
    void StartScan(Engine::Vector3 scanCenter, Engine::Listener<> completeCallback = {});
    void EndScan();  // hides the scan and sets the colours of a room that the hero has just entered

protected:
    void Start() override;

private:
    Engine::Routine Scan(Engine::Listener<> completeCallback);

    float m_ScanDuration = 1;   // seconds
    float m_ScanStartTime = 0;  // game time at which the last scan began
};

}  // namespace Ashvane
