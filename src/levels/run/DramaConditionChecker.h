#pragma once

namespace Ashvane {

// Whether a condition of the tables holds for the hero who is played. The subject is a role (-1: his), or the monster
// that appears.
class DramaConditionChecker {
public:
    static bool IsConditionSatisfy(int conditionId, int subjectId,
                                   int flagstoneId);  // throws when there is no such row
};

}  // namespace Ashvane
