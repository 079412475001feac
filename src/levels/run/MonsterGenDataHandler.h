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

// Reads from the tables which monsters come in a room.
class MonsterGenDataHandler : public BaseDataHandler {
public:
    int GetMonsterGenTemplate(int levelRoomID) const;  // the id of a MonsterGroup; -1 when the room has none
    // The algorithm of the room, or else of the chapter.
    const Tables::MonsterGenAlgorithm* GetMonsterGenAlgorithm(const Tables::LevelRoom* room) const;
    std::vector<MonsterGroupGen> GetWaveDataFromTemplate(const Tables::MonsterGroup* group, int waveIndex) const;
    // Draws monsters of the current room's theme, except for those in `besides`.
    std::vector<int> GetMonstersRandomly(int num, std::span<const int> besides) const;

    // These use a random generator of their own, so that they don't shift the other draws of a run. Its seed is one of
    // those draws.
    float RandomGaussian(float averageValue, float standardDeviation);
    float NextDouble() { return AverageRandom(0, 1); }  // below 1
    float AverageRandom(float min, float max);

private:
    std::unique_ptr<Engine::SeededRandom> m_GaussianRandom;
};

}  // namespace Ashvane
