#pragma once

namespace Tables {

// Ids of the texts that code shows. Each needs a row, which is checked when the id also stands in
// `DescribeEnumerations.h`.
enum class TextId {
    ShieldBroken = 2,  // the first four are in the order of `DamageElement::EffectType`
    Slammed,
    Returned,
    Missed,
    CriticalHit,

    Touch = 201,
    AnotherReward,
    ChooseFirst,

    ChallengeRule = 211,
    ChallengeLost,

    NeedsExperience = 221,
    RewardLevel,
    MoreHealth,
    MoreGold,
    MoreLives,
    LastRewardLevel,

    TalentIsReady = 241,
    TalentIsLocked,
    TalentLevel,
    TalentHasLastLevel,
    NeedsLevel,
    NeedsTalents,
    NeedsLevelAndTalents,
    TalentAndTalent,
    LearnTalent,
    RaiseTalent,
    TalentLearned,
    TalentRaised,
    RewardForLearning,
    RewardForLastLevel,

    DataIsUnreadable = 261,
    ProgressIsntSaved,

    PlayerId = 301,  // of the developers' panel
    WishIsOwned,
    WishAdded,
    WishRefused,

    HomeRoom = 321,  // in the order of `LevelType`
    TransitionRoom,
    EncounterRoom,
    BossRoom,
    SafetyRoom,
    RewardsRoom,
    MiniBossRoom,
    DoubleBlessingRoom,
    RecoverRoom,
    StoreRoom,
    ChaosRoom,
    StoryLineRoom,
    ChallengeRoom,
};

}  // namespace Tables
