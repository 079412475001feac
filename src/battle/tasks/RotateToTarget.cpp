#include <cmath>

#include "battle/tasks/MonsterActionTask.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Turns the monster towards the hero.
class RotateToTarget : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<Actor>> Target;  // ignored: the target is always the hero
    Engine::Bound<float> RotateSpeed;          // degrees per second

private:
    void Update() override;
};

DESCRIBE(RotateToTarget, (), Target, RotateSpeed);

CONTENT_KIND(Engine::TreeNode, RotateToTarget);

// The difference of the yaws doesn't wrap around at 360 degrees. There the turn ends only when the monster faces the
// hero exactly.
void RotateToTarget::Update() {
    const PlayerActor* const player = Player();
    if (player == nullptr) return;
    const Engine::Vector3 way = player->Position() - Self()->Position();
    const float now = ToEuler(Self()->Rotation()).y, wanted = ToEuler(Engine::LookRotation({way.x, 0, way.z})).y;
    const Engine::Quaternion from = Engine::FromEuler({0, now, 0}), to = Engine::FromEuler({0, wanted, 0});
    if (std::abs(now - wanted) < 5 || Angle(from, to) < 0.1f) return End(true);
    Self()->SetRotation(RotateTowards(from, to, RotateSpeed.Get() * Engine::Time::Delta()));
}

}  // namespace Ashvane
