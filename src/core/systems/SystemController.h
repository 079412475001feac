#pragma once

#include <memory>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"

namespace Ashvane {

class AddressableGameobjectPool;
class ArchiveSystem;
class AudioSystem;
class BISystem;
class BulletSystem;
class CameraSystem;
class DamageSystem;
class DataTableSystem;
class DynamicCanvasSystem;
class GameDataHandleSystem;
class GameLevelSystem;
class HalvexSDKSystem;
class HotfixSystem;
class InputSystem;
class InteractiveObjectSystem;
class LocalPlayerSystem;
class LocalizationSystem;
class MonsterSpawnSystem;
class MusicSystem;
class ScanSystem;
class SceneLoadSystem;
class SeeThroughSystem;
class ShowRoleSystem;
class SpritePackSystem;
class TaskSystem;
class TimeLineSystem;
class TimeScaleSystem;
class UserIdentificationSystem;
class VFXSystem;
class VideoSystem;
class ViewSystem;

// Gives access to the game's systems: `SystemController::ViewSystem->Show(...)`. Only their names are declared here;
// each system's header stands in its own folder. The program adds its systems in `app/GameSystems.cpp`, tests add those
// that they need. The first use of any system makes all of them.
class SystemController {
public:
    // Adds a system that starts after its `Dependences`. Systems are made, scheduled and ended in the order of these
    // calls.
    template <class T, class... Dependences> static void Add() { Add({&MakeSystem<T>, &Systems<Dependences...>}); }

    // Access to one system of this world.
    template <class T> class Field {
    public:
        T& operator*() const {
            const Engine::Ref<T>& system = Engine::PerWorld<Slot>().System;
            if (system.Id() == 0) MakeSystems();
            return *system;
        }
        T* operator->() const { return &**this; }

    private:
        friend SystemController;
        struct Slot {
            Engine::Ref<T> System;
        };
    };

    static constexpr Field<Ashvane::MonsterSpawnSystem> MonsterSpawnSystem{};
    static constexpr Field<Ashvane::ArchiveSystem> ArchiveSystem{};
    static constexpr Field<Ashvane::AudioSystem> AudioSystem{};
    static constexpr Field<Ashvane::BulletSystem> BulletSystem{};
    static constexpr Field<Ashvane::CameraSystem> CameraSystem{};
    static constexpr Field<Ashvane::DamageSystem> DamageSystem{};
    static constexpr Field<Ashvane::DataTableSystem> DataTableSystem{};
    static constexpr Field<Ashvane::HotfixSystem> HotfixSystem{};
    static constexpr Field<Ashvane::InputSystem> InputSystem{};
    static constexpr Field<Ashvane::GameLevelSystem> GameLevelSystem{};
    static constexpr Field<Ashvane::InteractiveObjectSystem> InteractiveObjectSystem{};
    static constexpr Field<Ashvane::GameDataHandleSystem> GameDataHandleSystem{};
    static constexpr Field<Ashvane::SceneLoadSystem> SceneLoadSystem{};
    static constexpr Field<Ashvane::LocalPlayerSystem> LocalPlayerSystem{};
    static constexpr Field<Ashvane::LocalizationSystem> LocalizationSystem{};
    static constexpr Field<Ashvane::BISystem> BISystem{};
    static constexpr Field<Ashvane::HalvexSDKSystem> HalvexSDKSystem{};
    static constexpr Field<Ashvane::ScanSystem> ScanSystem{};
    static constexpr Field<Ashvane::SeeThroughSystem> SeeThroughSystem{};
    static constexpr Field<Ashvane::UserIdentificationSystem> UserIdentificationSystem{};
    static constexpr Field<Ashvane::VideoSystem> VideoSystem{};
    static constexpr Field<Ashvane::MusicSystem> MusicSystem{};
    static constexpr Field<Ashvane::AddressableGameobjectPool> AddressableGameobjectPool{};
    static constexpr Field<Ashvane::ShowRoleSystem> ShowRoleSystem{};
    static constexpr Field<Ashvane::SpritePackSystem> SpritePackSystem{};
    static constexpr Field<Ashvane::TaskSystem> TaskSystem{};
    static constexpr Field<Ashvane::TimeLineSystem> TimeLineSystem{};
    static constexpr Field<Ashvane::TimeScaleSystem> TimeScaleSystem{};
    static constexpr Field<Ashvane::VFXSystem> VFXSystem{};
    static constexpr Field<Ashvane::DynamicCanvasSystem> DynamicCanvasSystem{};
    static constexpr Field<Ashvane::ViewSystem> ViewSystem{};

    static void ScheduleAllSystem();              // called once, by `Launch`
    static Engine::Event<>& AllSystemFinished();  // raised when the last system has finished its start
    static bool Started();                        // true once `AllSystemFinished` was raised
    static void ExitAll();                        // ends all systems
    static Engine::Event<>& AllSystemExit();

private:
    struct Row {
        std::unique_ptr<SystemBase> (*Make)();
        std::vector<SystemBase*> (*Dependences)();
    };
    struct Table;
    struct Registry;

    template <class T> static std::unique_ptr<SystemBase> MakeSystem() {
        auto system = std::make_unique<T>();
        Engine::PerWorld<typename Field<T>::Slot>().System = system.get();
        return system;
    }
    template <class... T> static std::vector<SystemBase*> Systems() { return {&*Field<T>()...}; }
    static void Add(const Row& row);
    static void MakeSystems();
    static void SubSystemFinishCallBack(SystemBase& finished);
};

}  // namespace Ashvane
