/*
 * Keeps the spawn points of the room in two indexes, by monster id and by monster type, and picks
 * one for a monster that is to appear. ManageRoomMonsterGenPoints has to fill them first.
 * GetMonsterGenPoint then gets its candidates from FindCandidates, which goes through Choose and
 * FindFree to drop points that are waiting, occupied or too near to the hero.
 */
#include "battle/RoomMonsterGenPointsHandler.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <ranges>
#include <vector>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"
#include "levels/MonsterGenPoint.h"

namespace Ashvane {

struct MonsterGenPointIndex {
    using Points = std::vector<Engine::Ref<MonsterGenPoint>>;
    // Both maps hold the same points under different keys.
    std::map<int, Points> MonsterGenPointsIdDic;
    std::map<Tables::MonsterType, Points> MonsterGenPointsTypeDic;
};

namespace {

std::vector<MonsterGenPoint*> FindFree(const MonsterGenPointIndex::Points& points, bool skipMarked,
                                       float squaredDistance) {
    const PlayerActor* const hero = Hero();
    std::vector<MonsterGenPoint*> free;
    for (const auto& point : points) {
        if (!point || (skipMarked && point->IsValidWhenFirstWave)) continue;
        if (hero != nullptr) {
            const Engine::Vector3 way = hero->Position() - point->GetTransform().Position();
            // Squares are compared, and the limit itself is still too near: with a limit of 9, a
            // point at 3 metres is skipped and one at 3.1 metres (9.61) passes. Without a hero the
            // distance isn't checked.
            if (Dot(way, way) <= squaredDistance) continue;
        }
        if (!point->IsWaitInterval() && !point->HaveMonsterNearly()) free.push_back(point.Get());
    }
    return free;
}

// The first wave uses marked points only when no others are free.
template <class Map>
std::vector<MonsterGenPoint*> Choose(const Map& map, typename Map::key_type key, bool isFirstWave,
                                     float squaredDistance) {
    const auto points = map.find(key);
    if (points == map.end()) return {};
    std::vector<MonsterGenPoint*> free = FindFree(points->second, isFirstWave, squaredDistance);
    // Only the first wave needs a second pass, since for later waves the first one already
    // included the marked points.
    return free.empty() && isFirstWave ? FindFree(points->second, false, squaredDistance) : free;
}

std::vector<MonsterGenPoint*> FindCandidates(int monsterID, bool isFirstWave) {
    const MonsterGenPointIndex& index = Engine::PerWorld<MonsterGenPointIndex>();
    const Tables::Table& table = Table();
    // The setting is the fourth power of the distance: 81 means 3 metres.
    const float squared = std::sqrt(table.GetKeyValue_Global().MonsterGenPointMinDistance);
    std::vector<MonsterGenPoint*> own = Choose(index.MonsterGenPointsIdDic, monsterID, isFirstWave, squared);
    // One free point for the id is enough to end the search. The points for the type are a
    // fallback, with a fixed limit that the setting doesn't change.
    if (!own.empty()) return own;
    constexpr float near = 9;  // 3 metres, squared
    const Tables::Monster* const row = table.MonsterByID.Find(monsterID);
    return row != nullptr ? Choose(index.MonsterGenPointsTypeDic, row->Type, isFirstWave, near) : own;
}

}  // namespace

void RoomMonsterGenPointsHandler::ManageRoomMonsterGenPoints(std::span<MonsterGenPoint* const> monsterGenPoints) {
    MonsterGenPointIndex& index = Engine::PerWorld<MonsterGenPointIndex>();
    // Drops the points of the previous room, even when the new room has none.
    index = {};
    for (MonsterGenPoint* const point : monsterGenPoints) {
        index.MonsterGenPointsIdDic[point->MonsterID].emplace_back(point);
        index.MonsterGenPointsTypeDic[point->MonsterType].emplace_back(point);
    }
}

MonsterGenPoint* RoomMonsterGenPointsHandler::GetMonsterGenPoint(int monsterID, bool isFirstWave, bool isNearest) {
    const std::vector<MonsterGenPoint*> candidates = FindCandidates(monsterID, isFirstWave);
    if (candidates.empty()) return nullptr;
    // Relies on Random::Int leaving out its upper bound: with four candidates the index must be 0
    // to 3.
    if (!isNearest) return candidates[std::size_t(Engine::Random::Int(0, int(candidates.size())))];
    // Without a hero there is nothing to be nearest to, so the first candidate in the order of the
    // room's list is taken.
    if (Hero() == nullptr) return candidates.front();
    const auto isNearer = [](const MonsterGenPoint* a, const MonsterGenPoint* b) { return a->CompareTo(*b) < 0; };
    return *std::ranges::min_element(candidates, isNearer);
}

void RoomMonsterGenPointsHandler::ClearMonsterGenPointCd() {
    // One map is enough to reach all points. Those destroyed since the room was set up are
    // skipped.
    for (const auto& points : Engine::PerWorld<MonsterGenPointIndex>().MonsterGenPointsTypeDic | std::views::values) {
        for (const auto& point : points) {
            if (point) point->ResetInterval();
        }
    }
}

}  // namespace Ashvane
