#pragma once

#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

// Calls another monster, which comes some frames later. The derived tasks say where.
class SummonTask : public MonsterActionTask {
public:
    int SummonId = 0;                                                   // its row
    Engine::Bound<Engine::Ref<MonsterActor>> SummonParentMonsterActor;  // whom it shall know as its summoner
    Engine::Bound<int> NowSummonCount;                                  // of those that live
    bool MaxLimit = false;                                              // at most `LimitCount` of them
    int LimitCount = 0;

    std::string FindMistake(const TreeUser& user) const override;

protected:
    virtual Engine::Vector3 SummonPosition() const = 0;

private:
    void Execute() override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::SummonTask, (), SummonId, SummonParentMonsterActor, NowSummonCount, MaxLimit, LimitCount);
