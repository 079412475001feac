#include "battle/tasks/MonsterMoveTask.h"
#include "engine/base/Random.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Stands still for a while.
class Idle : public MonsterMoveTask {
public:
    Engine::Bound<float> IdleTime, IdleTimeMax;  // seconds; the time is drawn between the two
    Engine::Bound<bool> Forever;                 // until the tree interrupts the task

private:
    void Execute() override;
    void Update() override;

    float m_Left = 0;
};

DESCRIBE(Idle, (MonsterMoveTask), IdleTime, IdleTimeMax, Forever);

CONTENT_KIND(Engine::TreeNode, Idle);

void Idle::Execute() {
    m_Left = Engine::Random::Float(IdleTime.Get(), IdleTimeMax.Get());
    if (Self()->Enabled()) Halt();
}

void Idle::Update() {
    if (Forever.Get()) return;
    m_Left -= Engine::Time::Delta();
    if (m_Left <= 0) End(true);
}

}  // namespace Ashvane
