#pragma once

#include <memory>

#include "engine/animation/Animated.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

class MachinePlayer;
class StateMachine;

// A clip without a machine, authored like a state. A clip of a model can be written as just its name.
class SingleClip {
public:
    static SingleClip FromJson(const Json& state, Faults& faults);
    Json ToJson() const { return m_State; }
    const StateMachine* Machine() const { return m_Machine.get(); }

private:
    Json m_State;
    std::shared_ptr<const StateMachine> m_Machine;  // constant, so copies of a template share it
};

// Plays one clip on demand. Only writes to the objects while it plays.
class ClipPlayer : public Animated {
public:
    ClipPlayer();
    ~ClipPlayer() override;

    SingleClip Clip;  // authored

    void Play();           // from the beginning
    void Stop();           // keeps the current pose
    float Length() const;  // seconds; 0 without a clip

protected:
    void OnDisable() override;
    void Step() override;

private:
    std::unique_ptr<MachinePlayer> m_Player;
    bool m_Playing = false;
};

}  // namespace Ashvane::Engine
