#pragma once

namespace Ashvane {

// Checks conditions of the tables for the current hero.
class DramaConditionChecker {
public:
    // `subjectId` is the id of a role (-1: the current hero's) or of the monster that appears. Throws for an unknown
    // condition.
    static bool IsConditionSatisfy(int conditionId, int subjectId, int flagstoneId);
};

}  // namespace Ashvane
