#pragma once

#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

// Summons another monster, which is created some frames later. The derived tasks choose the place.
class SummonTask : public MonsterActionTask {
public:
    int SummonId = 0;  // id of the monster's row
    // The summoner, passed on to the new monster's tree.
    Engine::Bound<Engine::Ref<MonsterActor>> SummonParentMonsterActor;
    Engine::Bound<int> NowSummonCount;  // the number of summoned monsters that are alive
    bool MaxLimit = false;              // true: at most `LimitCount` at a time
    int LimitCount = 0;

    std::string FindMistake(const TreeUser& user) const override;

protected:
    virtual Engine::Vector3 SummonPosition() const = 0;

private:
    void Execute() override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::SummonTask, (), SummonId, SummonParentMonsterActor, NowSummonCount, MaxLimit, LimitCount);
