#pragma once

#include <string>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Plays states of its object's animator one after the other, with a pause in the entry state between them.
class Rehearsal : public Engine::Component {
public:
    std::vector<std::string> States;
    float Pause = 0.5f;  // seconds

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void PlayNext();

    std::size_t m_Next = 0;
    int m_Entry = 0;
    float m_Rested = 0;
};

// Logs the callbacks of animator states that have this behaviour.
class StatePrinter : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&, int layer) override;
    void OnStateExit(Engine::Animator&, const Engine::StateInfo&, int layer) override;
};

}  // namespace Ashvane
