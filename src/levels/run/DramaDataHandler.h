#pragma once

#include <map>
#include <optional>
#include <vector>

#include "data/rows/Drama.h"
#include "data/rows/DramaSentence.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

// Chooses the drama for an event, and its next sentence.
class DramaDataHandler : public BaseDataHandler {
public:
    // The id of the first drama whose conditions hold, or -1. For `subjectId` see `DramaConditionChecker`.
    int GetCanTriggerDrama(Tables::DramaTriggerType triggerType, int subjectId, int flagstoneId);
    // None when all sentences have been played, or when the sentence is missing in the tables.
    const Tables::DramaSentence* GetDramaSentence(int dramaId) const;
    void OnDramaPlayOver(int dramaID, int sentenceID);

private:
    bool IsDramaCanTrigger(const Tables::Drama& drama, int subjectId, int flagstoneId) const;
    static bool HaveAnyUnPlaySentence(const Tables::Drama& drama);
    void LoadValidDramaPool();

    // By event, in the order of the table. Dramas that had been played completely when the pool was made are left out.
    std::optional<std::map<Tables::DramaTriggerType, std::vector<int>>> m_ValidDramaPool;
};

}  // namespace Ashvane
