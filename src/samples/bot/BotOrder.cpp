/*
 * Turns the options of a run into objects that act later, since the game hasn't started when they
 * are taken. One object waits for the start, sets hero and room, and removes itself. The other
 * carries the bot, and both can exist in the same run.
 */
#include "samples/bot/BotOrder.h"

#include <iostream>

#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/app/Loop.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelSystem.h"
#include "samples/bot/Bot.h"

namespace Ashvane {

namespace {

// Chooses the hero and opens a room as soon as the game has started.
class Beginning : public Engine::Component {
public:
    int Hero = 0, Room = 0;

protected:
    void OnFrame() override {
        // Tried again each frame until both conditions hold, because the steps below use the
        // tables, the archive and the level system.
        if (Engine::FindRoot("StaticCanvas") == nullptr || !SystemController::Started()) return;
        // The hero goes into the archive before the room is loaded, so the load already finds the
        // new choice.
        if (Hero != 0) Choose(Hero);
        if (Room != 0) Enter(Room);
        Engine::Destroy(Object());
    }

private:
    static void Choose(int hero) {
        if (Table().RoleByID.Find(hero) == nullptr) return Refuse("hero", hero, "Role.csv");
        SystemController::ArchiveSystem->GetNowUserArchive().NowRoleId = hero;
    }
    static void Enter(int room) {
        if (!SystemController::GameLevelSystem->LoadLevelByGm(room)) Refuse("room", room, "LevelRoom.csv");
    }
    static void Refuse(const char* kind, int id, const char* table) {
        std::cerr << "There is no " << kind << ' ' << id << ". content/tables/" << table << " lists them.\n";
        // Exit code 2 keeps a wrong id apart from a stuck bot, which ends with 1.
        Engine::PerWorld<Engine::Loop>().Quit(2);
    }
};

template <class T> T& AddLasting(const char* name) {
    Engine::SceneObject& object = Engine::CreateObject(name);
    Engine::Persist(object);
    return object.Add<T>();
}

}  // namespace

void BotOrder::Take() const {
    if (Hero != 0 || Room != 0) {
        Beginning& beginning = AddLasting<Beginning>("Beginning");
        beginning.Hero = Hero;
        beginning.Room = Room;
    }
    if (!Plays) return;
    Bot& bot = AddLasting<Bot>("Bot");
    bot.Runs = Runs;
    bot.Strong = Strong;
    // A hero who can't die has no need to dodge, so the two settings exclude each other.
    bot.Dodges = !Strong;
    bot.QuitsAfterwards = true;
}

}  // namespace Ashvane
