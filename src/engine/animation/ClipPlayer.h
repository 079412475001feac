#pragma once

#include <memory>

#include "engine/animation/Animated.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

class MachinePlayer;
class StateMachine;

// A clip that needs no machine, written like a state. A model's clip alone may be just its name.
class SingleClip {
public:
    static SingleClip FromJson(const Json& state, Faults& faults);
    Json ToJson() const { return m_State; }
    const StateMachine* Machine() const { return m_Machine.get(); }

private:
    Json m_State;
    std::shared_ptr<const StateMachine> m_Machine;  // never changed; copies of a template share it
};

// Plays its one clip when it is told to. What the clip moves belongs to others before and after.
class ClipPlayer : public Animated {
public:
    ClipPlayer();
    ~ClipPlayer() override;

    SingleClip Clip;  // authored

    void Play();           // from the beginning
    void Stop();           // everything stays where it is
    float Length() const;  // seconds; 0 without a clip

protected:
    void OnDisable() override;
    void Step() override;

private:
    std::unique_ptr<MachinePlayer> m_Player;
    bool m_Playing = false;
};

}  // namespace Ashvane::Engine
