/*
 * Compares the ground distance of two actors, both taken from variables of the tree, with a fixed
 * limit.
 */
#include "actors/Actor.h"
#include "core/helpers/MathematicUtility.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Two actors are near each other.
class CheckDistanceBetweenActor : public Engine::ConditionTask<void> {
public:
    Engine::Bound<Engine::Ref<Actor>> Actor1, Actor2;
    float Distance = 0;  // metres over the ground

private:
    bool Check() override;
};

DESCRIBE(CheckDistanceBetweenActor, (), Actor1, Actor2, Distance);

CONTENT_KIND(Engine::TreeNode, CheckDistanceBetweenActor);

bool CheckDistanceBetweenActor::Check() {
    const Engine::Ref<Actor> first = Actor1.Get(), second = Actor2.Get();
    // A missing actor makes the condition false, and is tested before its position is read. The
    // limit itself still counts as near: with 5, a distance of 5 holds.
    return first && second && MathematicUtility::GroundDistance(first->Position(), second->Position()) <= Distance;
}

}  // namespace Ashvane
