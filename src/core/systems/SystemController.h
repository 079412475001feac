#pragma once

#include "abilities/Fwd.h"
#include "battle/Fwd.h"
#include "combat/Fwd.h"
#include "core/Fwd.h"
#include "data/Fwd.h"
#include "engine/base/Event.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "kit/services/Fwd.h"
#include "levels/Fwd.h"
#include "ui/Fwd.h"

namespace Ashvane {

// The game's systems: `SystemController::ViewSystem->Show(...)`. The first use of any makes all of them. Who waits for
// whom at the start is the table in the source.
class SystemController {
public:
    // Names one system of this world, whose own header says what it can do.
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

    static void ScheduleAllSystem();              // once, by `Launch`
    static Engine::Event<>& AllSystemFinished();  // inside the report of the last system to finish its start
    static bool Started();                        // that has come
    static void ExitAll();                        // ends every system
    static Engine::Event<>& AllSystemExit();

private:
    struct Registry;
    static void MakeSystems();
    static void SubSystemFinishCallBack(SystemBase& finished);
};

}  // namespace Ashvane
