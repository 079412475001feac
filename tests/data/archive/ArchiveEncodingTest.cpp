#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "data/WholeDescription.h"
#include "data/archive/ArchiveReader.h"
#include "data/archive/ArchiveWriter.h"
#include "data/archive/DescribeArchive.h"
#include "engine/base/Error.h"

using Ashvane::Engine::Error;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Pocket {
    int Coins = 0;
    std::string Note;
};

struct Satchel {  // a field of every kind that an archive can hold
    int Number = 0;
    std::uint32_t Count = 0;
    std::int64_t Large = 0;
    std::uint64_t LargeCount = 0;
    bool Open = false;
    float Weight = 0;
    double Exact = 0;
    std::string Owner;
    Pocket Front;
    std::optional<Pocket> Back;
    std::vector<int> Numbers;
    std::vector<std::int64_t> LargeNumbers;
    std::vector<float> Weights;
    std::vector<bool> Flags;
    std::vector<std::string> Names;
    std::vector<Pocket> Pockets;
};

}  // namespace

DESCRIBE(Pocket, (), Coins, Note);
DESCRIBE(Satchel, (), Number, Count, Large, LargeCount, Open, Weight, Exact, Owner, Front, Back, Numbers, LargeNumbers,
         Weights, Flags, Names, Pockets);

namespace {

template <class Record> std::string Hex(const Record& record) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(record);
    std::string text;
    for (const char byte : writer.Take()) text += fmt::format("{}{:02X}", text.empty() ? "" : " ", std::uint8_t(byte));
    return text;
}

template <class Record> Record FromHex(std::string_view text, Record record = {}) {
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); i += 3)
        bytes += char(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
    Arhive::ArchiveReader(bytes).Unmarshal(record);
    return record;
}

TEST(ArchiveEncoding, EveryKindOfFieldHasItsBytes) {
    const struct {
        Satchel Record;
        const char* Bytes;
    } cases[] = {
        {{}, ""},
        {{.Number = 300}, "09 AC 02"},
        {{.Number = -1}, "0D FF FF FF FF"},
        {{.Number = std::numeric_limits<int>::max()}, "09 FF FF FF FF 07"},
        {{.Count = ~0u}, "11 FF FF FF FF 0F"},
        {{.Large = 1ll << 35}, "19 80 80 80 80 80 01"},
        {{.Large = -2}, "1E FE FF FF FF FF FF FF FF"},
        {{.LargeCount = ~0ull}, "21 FF FF FF FF FF FF FF FF FF 01"},
        {{.Open = true}, "29 01"},
        {{.Weight = 1.5f}, "35 00 00 C0 3F"},
        {{.Weight = -0.0f}, ""},
        {{.Exact = -1}, "3E 00 00 00 00 00 00 F0 BF"},
        {{.Owner = "弓"}, "42 03 E5 BC 93"},
        {{.Front = {.Coins = 2}}, "4A 02 09 02"},
        {{.Back = Pocket{.Note = "a"}}, "52 03 12 01 61"},
        {{.Back = Pocket{}}, ""},
        {{.Numbers = {1, -1, 300}}, "5A 08 01 FF FF FF FF 0F AC 02"},
        {{.LargeNumbers = {0, 128}}, "62 03 00 80 01"},
        {{.Weights = {0, 1.5f}}, "6A 08 00 00 00 00 00 00 C0 3F"},
        {{.Flags = {true, false}}, "72 02 01 00"},
        {{.Names = {"", "b"}}, "7A 00 7A 01 62"},
        {{.Pockets = {{.Coins = 1}, {}, {.Coins = 2}}}, "82 01 02 09 01 82 01 02 09 02"},
    };
    for (const auto& [record, bytes] : cases) {
        EXPECT_EQ(Hex(record), bytes);
        EXPECT_EQ(Hex(FromHex<Satchel>(bytes)), bytes);
    }
}

TEST(ArchiveEncoding, LongContentsHaveLongLengths) {
    const std::string note(20000, 'x');
    Arhive::ArchiveWriter writer;
    writer.Marshal(Satchel{.Pockets = {{.Note = note.substr(0, 200)}, {.Note = note}}});
    Satchel satchel;
    const std::string bytes = writer.Take();
    Arhive::ArchiveReader(bytes).Unmarshal(satchel);
    ASSERT_EQ(satchel.Pockets.size(), 2u);
    EXPECT_EQ(satchel.Pockets[0].Note.size(), 200u);
    EXPECT_EQ(satchel.Pockets[1].Note, note);
}

TEST(ArchiveEncoding, ReadsWhatOtherVersionsWrite) {
    // Unknown fields of every type that can be skipped, then a known one.
    EXPECT_EQ(FromHex<Pocket>("F9 01 AC 02 FA 01 02 01 02 FD 01 01 02 03 04 FE 01 01 02 03 04 05 06 07 08 09 05").Coins,
              5);
    EXPECT_EQ(FromHex<Pocket>("09 FF FF FF FF FF FF FF FF FF 01").Coins, -1) << "ten bytes for a negative number";
    EXPECT_EQ(FromHex<Pocket>("0D 05 00 00 00").Coins, 5);

    const Satchel merged = FromHex<Satchel>("52 02 09 01 5A 01 01 52 03 12 01 61 5A 01 02 4A 00 42 00 82 01 00",
                                            {.Owner = "Felix", .Front = {.Coins = 9}});
    EXPECT_EQ(merged.Back->Coins, 1);
    EXPECT_EQ(merged.Back->Note, "a") << "a record that comes in two parts";
    EXPECT_THAT(merged.Numbers, ElementsAre(1, 2));
    EXPECT_EQ(merged.Owner, "Felix") << "an empty text changes nothing";
    EXPECT_EQ(merged.Front.Coins, 9) << "neither does an empty record";
    EXPECT_EQ(merged.Pockets.size(), 1u);
}

TEST(ArchiveEncoding, SaysWhatIsWrong) {
    const struct {
        const char* Bytes;
        const char* Error;
    } cases[] = {
        {"09", "TruncatedMessage"},
        {"09 80", "TruncatedMessage"},
        {"09 80 80 80 80 80 80 80 80 80 80 01", "MalformedVarint"},
        {"0D 01 02 03", "No enough buffer"},
        {"12 02 61", "No enough buffer"},
        {"12 FF FF FF FF 0F 61", "No enough buffer"},  // would be -1
        {"FA 01 02 61", "No enough buffer"},
        {"0A 00", "Invalid Wireformat"},
        {"11 01", "Invalid Wireformat"},
        {"F8 01", "Unknown wire type to skip"},
        {"FB 01 00", "Unknown wire type to skip"},
        {"FF 01", "Unknown wire type to skip"},
    };
    for (const auto& [bytes, error] : cases) {
        EXPECT_THAT([&] { FromHex<Pocket>(bytes); }, testing::ThrowsMessage<Error>(error)) << bytes;
    }
    EXPECT_THAT([] { FromHex<Satchel>("52 04 09 01"); }, testing::ThrowsMessage<Error>("No enough buffer"));
    EXPECT_THAT([] { FromHex<Satchel>("52 01 0D 01 02 03 04"); }, testing::ThrowsMessage<Error>("No enough buffer"))
        << "a field must end within its record";
}

TEST(ArchiveData, IsDescribedWhole) {
    ExpectWholeDescription<Arhive::ArchiveData>("ArchiveData");
    ExpectWholeDescription<Arhive::GamePlayData>("GamePlayData");
    ExpectWholeDescription<Arhive::LevelAccessData>("LevelAccessData");
    ExpectWholeDescription<Arhive::FlagstoneAcquireData>("FlagstoneAcquireData");
    ExpectWholeDescription<Arhive::DramaData>("DramaData");
    ExpectWholeDescription<Arhive::Level>("Level");
    ExpectWholeDescription<Arhive::Reward>("Reward");
    ExpectWholeDescription<Arhive::RewardDrop>("RewardDrop");
    ExpectWholeDescription<Arhive::Ability>("Ability");
    ExpectWholeDescription<Arhive::Vector3>("Vector3");
    ExpectWholeDescription<Arhive::ChapterRoomGen>("ChapterRoomGen");
    ExpectWholeDescription<Arhive::LevelRoomGen>("LevelRoomGen");
    ExpectWholeDescription<Arhive::RoomsOfLevelType>("RoomsOfLevelType");
    ExpectWholeDescription<Arhive::RoomsOfEntranceDir>("RoomsOfEntranceDir");
}

// Players have saves like this one, which has a value in every field. A field that isn't added to the end of its record
// moves all behind it to other numbers, and the game can't read these saves any more.
TEST(ArchiveData, ReadsTheSavesThatPlayersHave) {
    const Arhive::GamePlayData hero{.RoleId = 2,
                                    .CurrentHealth = 3,
                                    .MaxHealth = 4,
                                    .LeftReliveCount = 5,
                                    .DeathTimes = 6,
                                    .ContinuousDeathTimes = 7,
                                    .SourceOfLethalDamage = 8,
                                    .LevelIDWhenDeath = 9,
                                    .TotalRebirthTimes = 10,
                                    .ToadyRebirthTimes = 11,
                                    .TotalReliveTimes = 12,
                                    .ToadyReliveTimes = 13,
                                    .SpringRecoverTimes = 14,
                                    .LastTimeRebirthTs = 15,
                                    .LastTimeReliveTs = 16,
                                    .LevelAccessDatas = {{.LevelId = 17, .AccessTime = 18}},
                                    .FlagstoneAcquireDatas = {{.FlagstoneId = 19, .AcquiredTimes = 20}},
                                    .TriggeredDramas = {{.DramaId = 21, .TriggeredSentences = {22}}}};
    const Arhive::Level run{
        .ChapterId = 7,
        .LevelIndex = 8,
        .NextRoomRewardCategory = 9,
        .ChapterPassedRooms = 10,
        .TotalPassedRooms = 11,
        .MetaRewardAcquiredTimes = 12,
        .RoomID = 13,
        .RoomReward = {.RewardPropId = 14, .SecondaryId = 15},
        .IsLevelPassed = true,
        .DroppedRewards = {{.RewardProp = {.RewardPropId = 16, .SecondaryId = 17}, .RewardDropPosition = {.X = 1}}}};
    const Arhive::ChapterRoomGen rooms{
        .ChapterID = 18,
        .BossRoomIndex = 19,
        .BossRoomEntranceDir = 20,
        .LastGenerateRoomRes = "b",
        .GenerateRoomData =
            {{.LevelType = 21, .GeneratedTimes = 22, .LastGenIndex = 23, .EnteredTimes = 24, .LastEnterIndex = 25}},
        .ReplenishRoomsPool = {{.LevelType = 26, .RoomPool = {{.EntranceDir = 27, .Rooms = {28}}}}},
        .SelectableRoomsPool = {{.LevelType = 29}}};
    const Arhive::ArchiveData save{.Name = "a",
                                   .RolesGameplayData = {hero},
                                   .UnLockRoles = {1, 2},
                                   .NowRoleId = 2,
                                   .IsGuideEnd = true,
                                   .HasSeenFirstTimeDrama = true,
                                   .IsNotFirstJump = true,
                                   .RolePosition = {.X = 1, .Y = 2, .Z = 3},
                                   .OwnedAbilities = {{.ID = 4, .Level = 5, .Quality = 6}},
                                   .LevelData = run,
                                   .RoomGenData = rooms,
                                   .IsArtemisStyleChoose = true,
                                   .GamePassedTime = 30,
                                   .UserType = 1};
    EXPECT_EQ(Hex(save),
              "0A 01 61 12 3A 09 02 15 00 00 40 40 1D 00 00 80 40 21 05 29 06 31 07 39 08 41 09 49 0A 51 0B "
              "59 0C 61 0D 69 0E 71 0F 79 10 82 01 04 09 11 11 12 8A 01 04 09 13 11 14 92 01 05 09 15 12 01 "
              "16 1A 02 01 02 21 02 29 01 31 01 39 01 42 0F 0D 00 00 80 3F 15 00 00 00 40 1D 00 00 40 40 4A "
              "06 09 04 11 05 19 06 52 25 09 07 11 08 19 09 21 0A 29 0B 31 0C 39 0D 42 04 09 0E 11 0F 49 01 "
              "52 0D 0A 04 09 10 11 11 12 05 0D 00 00 80 3F 5A 24 09 12 11 13 19 14 22 01 62 2A 0A 09 15 11 "
              "16 19 17 21 18 29 19 32 09 09 1A 12 05 09 1B 12 01 1C 3A 02 09 1D 61 01 69 1E 71 01");
}

TEST(ArchiveData, IsStoredFieldByField) {
    EXPECT_EQ(Hex(Arhive::ArchiveData{.UnLockRoles = {2}, .NowRoleId = 2}), "1A 01 02 21 02");
    EXPECT_EQ(Hex(Arhive::Vector3{.Y = 1.5f}), "15 00 00 C0 3F");
    EXPECT_EQ(Hex(Arhive::GamePlayData{.LeftReliveCount = -1}), "25 FF FF FF FF");

    const Arhive::ArchiveData read = FromHex<Arhive::ArchiveData>(
        Hex(Arhive::ArchiveData{.OwnedAbilities = {{}, {.ID = 51101}}, .LevelData = Arhive::Level()}));
    EXPECT_EQ(read.OwnedAbilities.size(), 1u) << "an ability without anything isn't kept";
    EXPECT_FALSE(read.LevelData.has_value()) << "nor is a run that hasn't begun";
    EXPECT_EQ(read.RolePosition.X, 0) << "a hero in the middle of the world stands there again";
}

}  // namespace
