#pragma once

#include <memory>
#include <span>
#include <vector>

#include "data/rows/LevelRoom.h"
#include "data/rows/MonsterGenAlgorithm.h"
#include "engine/base/Random.h"
#include "levels/run/BaseDataHandler.h"
#include "levels/run/MonsterGenWave.h"

namespace Ashvane {

// What the tables say of the monsters in a room.
class MonsterGenDataHandler : public BaseDataHandler {
public:
    int GetMonsterGenTemplate(int levelRoomID) const;  // a MonsterGroup; -1: the room has none
    // The room's own, else the chapter's.
    const Tables::MonsterGenAlgorithm* GetMonsterGenAlgorithm(const Tables::LevelRoom* room) const;
    std::vector<MonsterGroupGen> GetWaveDataFromTemplate(const Tables::MonsterGroup* group, int waveIndex) const;
    std::vector<int> GetMonstersRandomly(int num,
                                         std::span<const int> besides) const;  // that live in this room's theme

    // From a source of their own, so that fluctuations don't shift the other draws of a run. It begins with one of
    // those.
    float RandomGaussian(float averageValue, float standardDeviation);
    float NextDouble() { return AverageRandom(0, 1); }  // below 1
    float AverageRandom(float min, float max);

private:
    std::unique_ptr<Engine::SeededRandom> m_GaussianRandom;
};

}  // namespace Ashvane
