#pragma once

#include <memory>

#include "core/events/NiceDelegate.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/SceneLoad.h"
#include "engine/base/Listener.h"
#include "engine/loop/Routine.h"
#include "ui/Fwd.h"

namespace Ashvane {

// Changes from one room to the next, one change at a time. In order: the new scene stands, the callback of `LoadLevel`
// sets up its room, the hero is placed, and `GameEvent::LevelLoadCompleted` says that the change is over.
class SceneLoadSystem : public SystemBase {
public:
    using Callback = Engine::Listener<int, Engine::Scene&>;  // a row of the rooms, and its scene

    SceneLoadSystem();
    ~SceneLoadSystem() override;

    NiceDelegate<> AfterNewSceneLoadedEvent;  // before the callback
    NiceDelegate<> AfterSetPlayerEvent;
    NiceDelegate<> LoadFailedEvent;  // the old room goes on: whoever was about to leave it stays

    // False, with a message, when a change is on its way already or when there is no such room. Then nothing begins.
    bool LoadLevel(int levelRoomId, bool isRebirth, Callback callback);
    bool IsLoading() const { return m_IsLoading; }

    // What the transitions are made of.
    Engine::SceneLoad LoadScene(int levelRoomId);  // an empty one without a row
    Engine::Routine LoadListen();                  // until the latest load is there, or has failed
    Engine::Scene* LoadedScene() const { return m_LoadHandle.Result(); }
    void SetUpRoom(int levelRoomId, const Callback& callback);
    void SetLocalPlayerTrans(bool reborn, Engine::Listener<> bornCalback);
    void Complete();  // the end of each transition, or:
    void Fail();      // the old scene still stands

protected:
    void Start() override;

private:
    static std::unique_ptr<ILevelLoadSchema> ChooseSchema(int levelRoomId, bool isRebirth);

    std::unique_ptr<ILevelLoadSchema> m_Schema, m_LastSchema;  // a change may begin while the last one tells its end
    bool m_IsLoading = false;
    Engine::SceneLoad m_LoadHandle;
};

}  // namespace Ashvane
