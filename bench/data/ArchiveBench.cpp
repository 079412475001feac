/*
 * Compares the archive's own format with protobuf messages of the same content, in both
 * directions. LateArchive builds the data, Encode and ToMessage bring it into the two forms, and
 * each benchmark repeats one step. The preparation happens before the loop, so neither the
 * building of the data nor its conversion to a message is timed.
 */
#include <benchmark/benchmark.h>

#include <string>

#include "ToMessage.h"
#include "data/archive.pb.h"
#include "data/archive/ArchiveReader.h"
#include "data/archive/ArchiveWriter.h"
#include "data/archive/DescribeArchive.h"

// The save of a long run: all wishes, and 500 visited rooms.

namespace {

Arhive::ArchiveData LateArchive() {
    Arhive::GamePlayData felix{.RoleId = 2,
                               .CurrentHealth = 87.5f,
                               .MaxHealth = 140,
                               .LeftReliveCount = 1,
                               .DeathTimes = 61,
                               .LastTimeRebirthTs = 1'600'000'000,
                               .LastTimeReliveTs = 1'600'000'000};
    // Rooms 10000 to 10499. The second number runs from 1 to 40 and starts again, so the values
    // differ in size.
    for (int room = 0; room < 500; ++room) felix.LevelAccessDatas.push_back({10000 + room, 1 + room % 40});
    for (int stone = 101; stone <= 107; ++stone) felix.FlagstoneAcquireDatas.push_back({stone, 200});
    // 29 dramas with three numbers each: 101 gets 10100, 10110 and 10120.
    for (int drama = 101; drama <= 129; ++drama)
        felix.TriggeredDramas.push_back({drama, {drama * 100, drama * 100 + 10, drama * 100 + 20}});

    // The archive takes a copy of felix, so his lists must be filled before this.
    Arhive::ArchiveData archive{.RolesGameplayData = {felix},
                                .UnLockRoles = {1, 2},
                                .NowRoleId = 2,
                                .HasSeenFirstTimeDrama = true,
                                .IsNotFirstJump = true,
                                .RolePosition = {4.5f, 0, -12},
                                .GamePassedTime = 12,
                                .UserType = 1};
    // Wishes from 51001 to 56001 in steps of 100. Both numbers behind the ID run from 1 to 4
    // together.
    for (int wish = 0; wish < 51; ++wish)
        archive.OwnedAbilities.push_back({51001 + wish * 100, 1 + wish % 4, 1 + wish % 4});
    archive.LevelData = {.ChapterId = 3,
                         .LevelIndex = 9,
                         .ChapterPassedRooms = 8,
                         .TotalPassedRooms = 24,
                         .RoomID = 40301,
                         .RoomReward = {11, 2},
                         .DroppedRewards = {{{15, 0}, {1, 0, 2}}}};
    // Must be assigned before the loop, which reaches into it with an arrow for each type.
    archive.RoomGenData = {.ChapterID = 3, .BossRoomIndex = 10, .LastGenerateRoomRes = "Room_Colonnade"};
    for (int type = 1; type <= 13; ++type) {
        archive.RoomGenData->GenerateRoomData.push_back({type, 3, 7, 2, 6});
        // Six room IDs for each type, added to both pools. With 13 types this makes 156 IDs in the
        // archive.
        const Arhive::RoomsOfLevelType rooms{type, {{1, {40301, 40302, 40303}}, {2, {40301, 40302, 40303}}}};
        archive.RoomGenData->SelectableRoomsPool.push_back(rooms);
        archive.RoomGenData->ReplenishRoomsPool.push_back(rooms);
    }
    return archive;
}

// Uses a new writer for each call, so its creation is part of the time and nothing is left over
// from the previous archive.
std::string Encode(const Arhive::ArchiveData& archive) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(archive);
    return writer.Take();
}

void EncodeTheArchive(benchmark::State& state) {  // aim: 30 us
    const Arhive::ArchiveData archive = LateArchive();
    for (auto _ : state) benchmark::DoNotOptimize(Encode(archive));
}
BENCHMARK(EncodeTheArchive);

void EncodeItAsAMessage(benchmark::State& state) {
    Measured::ArchiveData archive;
    Measured::ToMessage(LateArchive(), archive);
    for (auto _ : state) benchmark::DoNotOptimize(archive.SerializeAsString());
}
BENCHMARK(EncodeItAsAMessage);

void DecodeTheArchive(benchmark::State& state) {  // aim: 200 us
    const std::string bytes = Encode(LateArchive());
    // The bytes stay the same, but each iteration fills a new archive. A reused one would still
    // have its lists from before. Its destruction is timed as well.
    for (auto _ : state) {
        Arhive::ArchiveData archive;
        Arhive::ArchiveReader(bytes).Unmarshal(archive);
        benchmark::DoNotOptimize(archive);
    }
}
BENCHMARK(DecodeTheArchive);

void DecodeItAsAMessage(benchmark::State& state) {
    Measured::ArchiveData message;
    Measured::ToMessage(LateArchive(), message);
    const std::string bytes = message.SerializeAsString();
    for (auto _ : state) {
        // New in each iteration and destroyed within the timing, just like the archive in
        // DecodeTheArchive, so that the two results can be compared.
        Measured::ArchiveData archive;
        archive.ParseFromString(bytes);
        benchmark::DoNotOptimize(archive);
    }
}
BENCHMARK(DecodeItAsAMessage);

}  // namespace
