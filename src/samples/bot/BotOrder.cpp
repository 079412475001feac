#include "samples/bot/BotOrder.h"

#include <iostream>

#include "core/systems/SystemController.h"
#include "engine/app/Loop.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelSystem.h"
#include "samples/bot/Bot.h"

namespace Ashvane {

namespace {

// Opens a room as soon as the game has started.
class RoomJump : public Engine::Component {
public:
    int Room = 0;

protected:
    void OnFrame() override {
        if (Engine::FindRoot("StaticCanvas") == nullptr || !SystemController::Started()) return;
        if (!SystemController::GameLevelSystem->LoadLevelByGm(Room)) {
            std::cerr << "There is no room " << Room << ". content/tables/LevelRoom.csv lists them.\n";
            Engine::PerWorld<Engine::Loop>().Quit(2);
        }
        Engine::Destroy(Object());
    }
};

template <class T> T& AddLasting(const char* name) {
    Engine::SceneObject& object = Engine::CreateObject(name);
    Engine::Persist(object);
    return object.Add<T>();
}

}  // namespace

void BotOrder::Take() const {
    if (Room != 0) AddLasting<RoomJump>("RoomJump").Room = Room;
    if (!Plays) return;
    Bot& bot = AddLasting<Bot>("Bot");
    bot.Runs = Runs;
    bot.Strong = Strong;
    bot.Dodges = !Strong;
    bot.QuitsAfterwards = true;
}

}  // namespace Ashvane
