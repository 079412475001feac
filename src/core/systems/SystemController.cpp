#include "core/systems/SystemController.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/MusicSystem.h"
#include "battle/ScanSystem.h"
#include "battle/SeeThroughSystem.h"
#include "battle/UserIdentificationSystem.h"
#include "cameras/CameraSystem.h"
#include "combat/BulletSystem.h"
#include "combat/DamageSystem.h"
#include "core/assets/AddressableGameobjectPool.h"
#include "core/assets/SpritePackSystem.h"
#include "core/systems/HotfixSystem.h"
#include "core/systems/StartTrace.h"
#include "core/time/TaskSystem.h"
#include "core/time/TimeScaleSystem.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "effects/VFXSystem.h"
#include "engine/data/Describe.h"
#include "kit/services/BISystem.h"
#include "kit/services/HalvexSDKSystem.h"
#include "levels/GameDataHandleSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/InteractiveObjectSystem.h"
#include "sounds/AudioSystem.h"
#include "ui/DynamicCanvasSystem.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ShowRoleSystem.h"
#include "ui/TimeLineSystem.h"
#include "ui/VideoSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

template <class T, class... Dependences> struct Row {};

// A system, then whose start it waits for. In this order they are made, scheduled and ended.
using Table = Engine::Types<                                                 //
    Row<MonsterSpawnSystem, HotfixSystem, DataTableSystem>,                  //
    Row<ArchiveSystem, HotfixSystem, TaskSystem>,                            //
    Row<AudioSystem, HotfixSystem>,                                          //
    Row<BulletSystem, HotfixSystem>,                                         //
    Row<CameraSystem, HotfixSystem>,                                         //
    Row<DamageSystem, HotfixSystem>,                                         //
    Row<DataTableSystem, HotfixSystem>,                                      //
    Row<HotfixSystem>,                                                       //
    Row<InputSystem, HotfixSystem>,                                          //
    Row<GameLevelSystem, HotfixSystem, DataTableSystem, ArchiveSystem>,      //
    Row<InteractiveObjectSystem, HotfixSystem>,                              //
    Row<GameDataHandleSystem, HotfixSystem, DataTableSystem>,                //
    Row<SceneLoadSystem, HotfixSystem, LocalPlayerSystem, DataTableSystem>,  //
    Row<LocalPlayerSystem, HotfixSystem, ArchiveSystem>,                     //
    Row<LocalizationSystem, HotfixSystem, DataTableSystem>,                  //
    Row<BISystem>,                                                           //
    Row<HalvexSDKSystem>,                                                    //
    Row<ScanSystem, HotfixSystem, SceneLoadSystem>,                          //
    Row<SeeThroughSystem>,                                                   //
    Row<UserIdentificationSystem, ArchiveSystem>,                            //
    Row<VideoSystem, HotfixSystem>,                                          //
    Row<MusicSystem>,                                                        //
    Row<AddressableGameobjectPool, HotfixSystem>,                            //
    Row<ShowRoleSystem, HotfixSystem>,                                       //
    Row<SpritePackSystem, HotfixSystem>,                                     //
    Row<TaskSystem, HotfixSystem>,                                           //
    Row<TimeLineSystem, HotfixSystem>,                                       //
    Row<TimeScaleSystem, HotfixSystem>,                                      //
    Row<VFXSystem, HotfixSystem>,                                            //
    Row<DynamicCanvasSystem, HotfixSystem>,                                  //
    Row<ViewSystem, HotfixSystem, LocalPlayerSystem>>;

template <class... Rows, class F> void ForEachRow(Engine::Types<Rows...>, F&& visit) { (visit(Rows()), ...); }

}  // namespace

// Owns the systems. Each can be reached as soon as it is made, also by the constructors of later ones.
struct SystemController::Registry {
    std::vector<std::unique_ptr<SystemBase>> Systems;
    std::vector<SystemBase*> WaitStartSubsystem;  // haven't finished their start
    Engine::Event<> AllSystemFinished, AllSystemExit;
    double StartBegan = 0;  // 0: not scheduled yet

    Registry() {
        ForEachRow(Table(), [this]<class T, class... D>(Row<T, D...>) {
            auto system = std::make_unique<T>();
            Engine::PerWorld<typename Field<T>::Slot>().System = system.get();
            Systems.push_back(std::move(system));
        });
        for (const auto& system : Systems) {
            system->StartFinishEvent.Add(Engine::Bind<&SystemController::SubSystemFinishCallBack>());
        }
    }
    ~Registry() {
        while (!Systems.empty()) Systems.pop_back();
    }
};

void SystemController::MakeSystems() { Engine::PerWorld<Registry>(); }

void SystemController::ScheduleAllSystem() {
    auto& registry = Engine::PerWorld<Registry>();
    registry.StartBegan = StartTrace::Now();
    for (const auto& system : registry.Systems) registry.WaitStartSubsystem.push_back(system.get());
    ForEachRow(Table(), []<class T, class... D>(Row<T, D...>) {
        const std::vector<SystemBase*> dependences{&*Field<D>()...};
        (*Field<T>()).Schedule(dependences);
    });
}

void SystemController::SubSystemFinishCallBack(SystemBase& finished) {
    auto& registry = Engine::PerWorld<Registry>();
    auto& waiting = registry.WaitStartSubsystem;
    const auto found = std::ranges::find(waiting, &finished);
    if (found != waiting.end()) waiting.erase(found);
    if (!waiting.empty()) return;
    StartTrace::TellAll(registry.StartBegan);
    registry.AllSystemFinished.Raise();
}

bool SystemController::Started() {
    const auto& registry = Engine::PerWorld<Registry>();
    return registry.StartBegan > 0 && registry.WaitStartSubsystem.empty();
}

void SystemController::ExitAll() {
    for (const auto& system : Engine::PerWorld<Registry>().Systems) system->OnEnd();
    AllSystemExit().Raise();
}

Engine::Event<>& SystemController::AllSystemFinished() { return Engine::PerWorld<Registry>().AllSystemFinished; }

Engine::Event<>& SystemController::AllSystemExit() { return Engine::PerWorld<Registry>().AllSystemExit; }

}  // namespace Ashvane
