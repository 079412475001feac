#pragma once

#include "data/rows/LevelRoom.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "levels/Fwd.h"

namespace Ashvane {

// A way out of the room.
class GameLevelEntrance : public Engine::Component {
public:
    const Tables::LevelRoom* ConnectRoom() const { return m_ConnectRoom; }  // behind it; none: it leads nowhere

    void SetRelatedLevelInfo(GameLevelRoom& hostRoom, const Tables::LevelRoom* connectRoom) {
        m_HostRoom = &hostRoom;
        m_ConnectRoom = connectRoom;
    }

private:
    Engine::Ref<GameLevelRoom> m_HostRoom;
    const Tables::LevelRoom* m_ConnectRoom = nullptr;
};

}  // namespace Ashvane
