#pragma once

#include <array>

#include "core/systems/SystemBase.h"
#include "levels/run/ChapterDataHandler.h"
#include "levels/run/DramaDataHandler.h"
#include "levels/run/GamePlayDataHandler.h"
#include "levels/run/GodWishDataHandler.h"
#include "levels/run/MonsterGenDataHandler.h"
#include "levels/run/RoomDataHandler.h"

namespace Ashvane {

// Owns the handlers with the rules of a run: rooms, waves, wishes, dramas. They read the save whenever they need it.
class GameDataHandleSystem : public SystemBase {
public:
    ChapterDataHandler Chapter;
    RoomDataHandler Room;
    MonsterGenDataHandler MonsterGen;
    GodWishDataHandler GodWish;
    DramaDataHandler Drama;
    GamePlayDataHandler GamePlay;

    void Reset() {  // called at the end of a run
        for (BaseDataHandler* const handler :
             std::array<BaseDataHandler*, 6>{&Chapter, &Room, &MonsterGen, &GodWish, &Drama, &GamePlay}) {
            handler->Reset();
        }
    }
    void OnEnd() override { Reset(); }
};

}  // namespace Ashvane
