#pragma once

#include <memory>

#include "core/events/NiceDelegate.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/SceneLoad.h"
#include "engine/base/Listener.h"
#include "engine/loop/Routine.h"
#include "ui/Fwd.h"

namespace Ashvane {

// Changes from one room to the next, one change at a time. The order: the new scene is loaded, the callback of
// `LoadLevel` sets up its room, the hero is placed, and `GameEvent::LevelLoadCompleted` ends the change.
class SceneLoadSystem : public SystemBase {
public:
    using Callback = Engine::Listener<int, Engine::Scene&>;  // the id of the room's row, and the room's scene

    SceneLoadSystem();
    ~SceneLoadSystem() override;

    NiceDelegate<> AfterNewSceneLoadedEvent;  // raised before the callback
    NiceDelegate<> AfterSetPlayerEvent;
    NiceDelegate<> LoadFailedEvent;  // raised instead of these two when the old room stays

    // Starts a change. Returns false and logs why when another change is running or the room doesn't exist.
    bool LoadLevel(int levelRoomId, bool isRebirth, Callback callback);
    bool IsLoading() const { return m_IsLoading; }

    // The steps for the transitions.
    Engine::SceneLoad LoadScene(int levelRoomId);  // empty for an unknown room
    Engine::Routine LoadListen();                  // waits until the latest load has ended or failed
    Engine::Scene* LoadedScene() const { return m_LoadHandle.Result(); }
    void SetUpRoom(int levelRoomId, const Callback& callback);
    void SetLocalPlayerTrans(bool reborn, Engine::Listener<> bornCalback);
    void Finish();  // the end of each transition; without a new scene the change has failed, and the old scene stays

protected:
    void Start() override;

private:
    static std::unique_ptr<ILevelLoadSchema> ChooseSchema(int levelRoomId, bool isRebirth);

    // The last one is kept, because the next change may begin while the last one is still raising its final events.
    std::unique_ptr<ILevelLoadSchema> m_Schema, m_LastSchema;
    bool m_IsLoading = false;
    Engine::SceneLoad m_LoadHandle;
};

}  // namespace Ashvane
