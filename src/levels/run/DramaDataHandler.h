#pragma once

#include <map>
#include <optional>
#include <vector>

#include "data/rows/Drama.h"
#include "data/rows/DramaSentence.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

// Which drama an occasion begins, and where it goes on.
class DramaDataHandler : public BaseDataHandler {
public:
    // The first whose conditions hold; -1: none. For the subject see `DramaConditionChecker`.
    int GetCanTriggerDrama(Tables::DramaTriggerType triggerType, int subjectId, int flagstoneId);
    const Tables::DramaSentence* GetDramaSentence(
        int dramaId) const;  // none: everything has been said, or it is missing
    void OnDramaPlayOver(int dramaID, int sentenceID);

private:
    bool IsDramaCanTrigger(const Tables::Drama& drama, int subjectId, int flagstoneId) const;
    static bool HaveAnyUnPlaySentence(const Tables::Drama& drama);
    void LoadValidDramaPool();

    // By occasion, in the order of the table; without those that were all said when the pool was made.
    std::optional<std::map<Tables::DramaTriggerType, std::vector<int>>> m_ValidDramaPool;
};

}  // namespace Ashvane
