/*
 * Checks that dramas can be played to their end and that each sentence has a speaker and a text.
 * Mistakes go through the checker, which adds the place of the cell.
 */
#include <map>

#include "Checker.h"
#include "Rules.h"

using namespace Tables;

namespace {

// Follows NextID until no row has that number. With N rows, a chain without a circle finds a row
// at most N times, so the step after that must fail. If it succeeds as well, some row was visited
// twice.
bool Ends(const Tables::Table& table, int sentence) {
    for (std::size_t step = 0; step <= table.DramaSentence.size(); ++step) {
        const DramaSentence* const row = table.DramaSentenceByID.Find(sentence);
        if (row == nullptr) return true;
        sentence = row->NextID;
    }
    return false;
}

}  // namespace

void CheckDramas(Checker& check) {
    const Tables::Table& table = check.Table();
    std::map<DramaTriggerType, const Drama*> last;
    // Later rows overwrite earlier ones, which leaves the last drama of each trigger in table
    // order. Only that one may play random sections.
    for (const Drama& drama : table.Drama) last[drama.TriggerType] = &drama;
    for (const Drama& drama : table.Drama) {
        check.Require(drama.ActType != DramaActType::None && drama.ActType != DramaActType::EventGraphAside, drama,
                      &Drama::ActType, "no screen plays it, so it would never end");
        check.Require(drama.SectionPlayMode != SectionPlayMode::None, drama, &Drama::SectionPlayMode,
                      "it would never end");
        check.Require(drama.SectionPlayMode != SectionPlayMode::Random || last[drama.TriggerType] == &drama, drama,
                      &Drama::SectionPlayMode, "random sections never run out and hide the dramas after them");
        const bool comesWithDeath =
            drama.TriggerType == DramaTriggerType::Death || drama.TriggerType == DramaTriggerType::BackSafetyWhenDeath;
        check.Require(!comesWithDeath || drama.ActType != DramaActType::PaintingDialog, drama, &Drama::ActType,
                      "a dialog would take the screen from the one that shows the death");
        for (const int sentence : drama.SentenceList) {
            check.Require(Ends(table, sentence), drama, &Drama::SentenceList,
                          fmt::format("the section of sentence {} runs in a circle", sentence));
        }
    }
    for (const DramaSentence& sentence : table.DramaSentence) {
        // One match in either table is enough. RequireRow can't express this, as it looks into a
        // single map.
        const bool hasSpeaker = table.RoleByID.Find(sentence.ActorID) || table.FlagstoneByID.Find(sentence.ActorID);
        check.Require(hasSpeaker, sentence, &DramaSentence::ActorID, "the speaker is neither a role nor a flagstone");
        check.Require(!sentence.Text.empty(), sentence, &DramaSentence::Text, "the text is missing");
    }
}
