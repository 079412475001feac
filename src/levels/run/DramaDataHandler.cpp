/*
 * Finds a drama that fits an event, picks the sentence to play and notes what has been played. The
 * first query builds a pool of drama ids by trigger type; `GetCanTriggerDrama` searches it,
 * `GetDramaSentence` picks from the drama found, and `OnDramaPlayOver` must follow so that a
 * sequential drama moves on. The played sentences live in the hero's record behind `Played()`,
 * while the pool only saves looking at finished dramas again.
 */
#include "levels/run/DramaDataHandler.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "levels/run/DramaConditionChecker.h"
#include "levels/run/GameDataHandleSystem.h"

namespace Ashvane {

namespace {

const GamePlayDataHandler& Played() { return SystemController::GameDataHandleSystem->GamePlay; }

}  // namespace

void DramaDataHandler::LoadValidDramaPool() {
    m_ValidDramaPool.emplace();
    for (const Tables::Drama& drama : Table().Drama) {
        if (HaveAnyUnPlaySentence(drama)) (*m_ValidDramaPool)[drama.TriggerType].push_back(drama.ID);
    }
}

// Comparing the sizes is enough because a sentence is recorded once at most: with two of three
// recorded, one is still to come.
bool DramaDataHandler::HaveAnyUnPlaySentence(const Tables::Drama& drama) {
    const Arhive::DramaData* const record = Played().GetDramaArchiveById(drama.ID);
    return record == nullptr || record->TriggeredSentences.size() < drama.SentenceList.size();
}

int DramaDataHandler::GetCanTriggerDrama(Tables::DramaTriggerType triggerType, int subjectId, int flagstoneId) {
    if (!m_ValidDramaPool) LoadValidDramaPool();
    for (const int id : (*m_ValidDramaPool)[triggerType]) {
        if (IsDramaCanTrigger(Table().DramaByID.At(id), subjectId, flagstoneId)) return id;
    }
    // No drama of this type fits. Otherwise the earliest in the table has won, so the table's
    // order is the priority.
    return -1;
}

bool DramaDataHandler::IsDramaCanTrigger(const Tables::Drama& drama, int subjectId, int flagstoneId) const {
    if (drama.SectionPlayMode == Tables::SectionPlayMode::Sequential && !HaveAnyUnPlaySentence(drama)) return false;
    // A single -1 stands for "no conditions". It has to be caught here, since looking it up as a
    // condition id would throw.
    if (drama.Conditions == std::vector{-1}) return true;
    return std::ranges::all_of(drama.Conditions, [&](int condition) {
        return DramaConditionChecker::IsConditionSatisfy(condition, subjectId, flagstoneId);
    });
}

const Tables::DramaSentence* DramaDataHandler::GetDramaSentence(int dramaId) const {
    const Tables::Drama& drama = Table().DramaByID.At(dramaId);
    std::vector<int> sentences = drama.SentenceList;
    if (drama.SectionPlayMode == Tables::SectionPlayMode::Sequential) {
        if (const Arhive::DramaData* const record = Played().GetDramaArchiveById(dramaId)) {
            const auto& played = record->TriggeredSentences;
            std::erase_if(sentences, [&](int id) { return std::ranges::find(played, id) != played.end(); });
        }
        // The order of play follows the ids, not the list: from 12, 10, 11 with 10 already played,
        // 11 comes next.
        std::ranges::sort(sentences);
    }
    if (sentences.empty() || drama.SectionPlayMode == Tables::SectionPlayMode::None) return nullptr;
    const bool isRandom = drama.SectionPlayMode == Tables::SectionPlayMode::Random;
    const int chosen = sentences[std::size_t(isRandom ? Engine::Random::Int(0, int(sentences.size())) : 0)];
    const Tables::DramaSentence* const sentence = Table().DramaSentenceByID.Find(chosen);
    if (sentence == nullptr) {
        Engine::Log::Write(Engine::LogLevel::Error, fmt::format("Drama {}: there is no sentence {}", dramaId, chosen));
    }
    return sentence;
}

void DramaDataHandler::OnDramaPlayOver(int dramaID, int sentenceID) {
    const Tables::Drama* const drama = Table().DramaByID.Find(dramaID);
    const bool isRecorded = drama != nullptr && drama->SectionPlayMode != Tables::SectionPlayMode::Random;
    // Random dramas are not recorded, so they never run out and stay in the pool.
    if (!isRecorded || !m_ValidDramaPool) return;
    Played().OnDramaSentencePlayOver(dramaID, sentenceID);
    // This must come after the recording; before it, the last sentence would still count as
    // unplayed and the finished drama would stay in the pool.
    if (!HaveAnyUnPlaySentence(*drama)) std::erase((*m_ValidDramaPool)[drama->TriggerType], dramaID);
}

}  // namespace Ashvane
