#include "battle/tasks/MonsterActionTask.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Turns the monster in the direction in which the target faces, for a limited time. Fails when the target is destroyed.
class RotateToTargetLimit : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<Actor>> Target;
    Engine::Bound<float> DurationTime, MaxAngle;  // seconds, and the largest turn in that time in degrees

private:
    void Execute() override { m_Began = Engine::Time::Now(); }
    void Update() override;

    float m_Began = 0;
};

DESCRIBE(RotateToTargetLimit, (), Target, DurationTime, MaxAngle);

CONTENT_KIND(Engine::TreeNode, RotateToTargetLimit);

void RotateToTargetLimit::Update() {
    const Engine::Ref<Actor> target = Target.Get();
    if (!target) return End(false);
    const float now = ToEuler(Self()->Rotation()).y, wanted = ToEuler(target->Rotation()).y;
    if (Engine::Approximately(now, wanted)) return End(true);
    const float duration = DurationTime.Get(), part = duration > 0 ? Engine::Time::Delta() / duration : 1;
    Self()->SetRotation(
        RotateTowards(Engine::FromEuler({0, now, 0}), Engine::FromEuler({0, wanted, 0}), MaxAngle.Get() * part));
    if (Engine::Time::Now() - m_Began >= duration) End(true);
}

}  // namespace Ashvane
