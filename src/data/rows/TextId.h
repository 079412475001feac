/*
 * Keeps one macro list of the texts that code shows and expands it twice: into the TextId
 * enumeration and into the array TextsOfCode. Both come from the same entries, so a text added to
 * the list appears in each, in the same order. Code names a text by its TextId, and the array lets
 * a loop go through all of them with their names and value counts.
 */
#pragma once

#include <string_view>

namespace Tables {

// The texts that code shows: name, id of the row in `Localization.csv`, and how many values the code puts into the
// text. The rooms are in the order of `LevelType`.
#define ASHVANE_TEXTS(TEXT)            \
    TEXT(ShieldBroken, 2, 0)           \
    TEXT(Slammed, 3, 0)                \
    TEXT(Returned, 4, 0)               \
    TEXT(Missed, 5, 0)                 \
    TEXT(CriticalHit, 6, 1)            \
    TEXT(Touch, 201, 0)                \
    TEXT(AnotherReward, 202, 0)        \
    TEXT(ChooseFirst, 203, 0)          \
    TEXT(NothingToRefresh, 204, 0)     \
    TEXT(SelectFirst, 205, 0)          \
    TEXT(ChallengeRule, 211, 0)        \
    TEXT(ChallengeLost, 212, 0)        \
    TEXT(NeedsExperience, 221, 0)      \
    TEXT(RewardLevel, 222, 1)          \
    TEXT(MoreHealth, 223, 1)           \
    TEXT(MoreGold, 224, 1)             \
    TEXT(MoreLives, 225, 1)            \
    TEXT(LastRewardLevel, 226, 1)      \
    TEXT(WishLevel, 231, 1)            \
    TEXT(NoWish, 232, 0)               \
    TEXT(TalentIsReady, 241, 0)        \
    TEXT(TalentIsLocked, 242, 0)       \
    TEXT(TalentLevel, 243, 1)          \
    TEXT(TalentHasLastLevel, 244, 0)   \
    TEXT(NeedsLevel, 245, 1)           \
    TEXT(NeedsTalents, 246, 1)         \
    TEXT(NeedsLevelAndTalents, 247, 2) \
    TEXT(TalentAndTalent, 248, 2)      \
    TEXT(LearnTalent, 249, 0)          \
    TEXT(RaiseTalent, 250, 0)          \
    TEXT(TalentLearned, 251, 0)        \
    TEXT(TalentRaised, 252, 0)         \
    TEXT(RewardForLearning, 253, 0)    \
    TEXT(RewardForLastLevel, 254, 0)   \
    TEXT(DataIsUnreadable, 261, 0)     \
    TEXT(ProgressIsntSaved, 262, 0)    \
    TEXT(PlayerId, 301, 1)             \
    TEXT(WishIsOwned, 302, 1)          \
    TEXT(WishAdded, 303, 1)            \
    TEXT(WishRefused, 304, 1)          \
    TEXT(HomeRoom, 321, 0)             \
    TEXT(TransitionRoom, 322, 0)       \
    TEXT(EncounterRoom, 323, 0)        \
    TEXT(BossRoom, 324, 0)             \
    TEXT(SafetyRoom, 325, 0)           \
    TEXT(RewardsRoom, 326, 0)          \
    TEXT(MiniBossRoom, 327, 0)         \
    TEXT(DoubleBlessingRoom, 328, 0)   \
    TEXT(RecoverRoom, 329, 0)          \
    TEXT(StoreRoom, 330, 0)            \
    TEXT(ChaosRoom, 331, 0)            \
    TEXT(StoryLineRoom, 332, 0)        \
    TEXT(ChallengeRoom, 333, 0)

// Uses the first two parts of an entry: TEXT(CriticalHit, 6, 1) becomes CriticalHit = (6), and the
// count is dropped.
#define ASHVANE_TEXT_ID(Name, Id, Values) Name = (Id),
// A name used twice doesn't compile, but two names with the same id do, and they would then stand
// for the same row.
enum class TextId { ASHVANE_TEXTS(ASHVANE_TEXT_ID) };
#undef ASHVANE_TEXT_ID

struct TextOfCode {
    std::string_view Name;
    TextId Id;
    // The compiler can't compare this count with the text in the data file, so a change to one has
    // to be matched in the other.
    int Values;
};

// #Name turns the name into a string, so the same entry becomes {"CriticalHit",
// TextId::CriticalHit, 1}.
#define ASHVANE_TEXT_OF_CODE(Name, Id, Values) {#Name, TextId::Name, Values},
inline constexpr TextOfCode TextsOfCode[] = {ASHVANE_TEXTS(ASHVANE_TEXT_OF_CODE)};
#undef ASHVANE_TEXT_OF_CODE

}  // namespace Tables
