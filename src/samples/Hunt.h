#pragma once

#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {

// Starts a behaviour tree on its object's tree owner.
class Thinking : public Engine::Component {
public:
    Engine::Ref<Engine::TreeAsset> Tree;

protected:
    void OnStart() override;
};

// Plays the walking animation of its object while the object moves.
class Striding : public Engine::Component {
protected:
    void OnFrame() override;

private:
    Engine::Vector3 m_Last;
};

// Walks from point to point without end.
class WalkRounds : public Engine::ActionTask<Engine::NavAgent> {
public:
    std::vector<Engine::Vector3> Points;

protected:
    void Execute() override;
    void Update() override;
    void Stop() override;

private:
    std::size_t m_Next = 0;
};

// Whether the object `Prey` is in range and no wall is in between.
class Sees : public Engine::ConditionTask<Engine::NavAgent> {
public:
    std::string Prey;
    float Range = 5;

protected:
    bool Check() override;
};

// Runs after the object `Prey`: succeeds when it is reached, fails when it is too far ahead.
class Chase : public Engine::ActionTask<Engine::NavAgent> {
public:
    std::string Prey;
    float Reach = 1, GiveUp = 10;  // metres along the path

protected:
    void Execute() override { Update(); }
    void Update() override;
    void Stop() override;
};

// Logs a text about its object.
class Say : public Engine::ActionTask<Engine::Transform> {
public:
    std::string Text;

protected:
    void Execute() override;
};

}  // namespace Ashvane
