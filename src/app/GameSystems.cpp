/*
 * Declares the start-up dependencies between the game's systems as template arguments. Most
 * systems wait for HotfixSystem, which waits for nothing itself. The waits form chains; the
 * longest runs from ScanSystem through SceneLoadSystem, LocalPlayerSystem, ArchiveSystem and
 * TaskSystem to HotfixSystem. They must never form a circle, since systems that wait for each
 * other could not start.
 */
#include "app/GameSystems.h"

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
#include "core/systems/SystemController.h"
#include "core/time/TaskSystem.h"
#include "core/time/TimeScaleSystem.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "effects/VFXSystem.h"
#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "sounds/AudioSystem.h"
#include "ui/DynamicCanvasSystem.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ShowRoleSystem.h"
#include "ui/TimeLineSystem.h"
#include "ui/VideoSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

void AddGameSystems() {
    using Systems = SystemController;
    // The first class is the system, the others are those that it waits for.
    Systems::Add<MonsterSpawnSystem, HotfixSystem, DataTableSystem>();
    // A class may be named here before its own line: TaskSystem is added further down.
    Systems::Add<ArchiveSystem, HotfixSystem, TaskSystem>();
    Systems::Add<AudioSystem, HotfixSystem>();
    Systems::Add<BulletSystem, HotfixSystem>();
    Systems::Add<CameraSystem, HotfixSystem>();
    Systems::Add<DamageSystem, HotfixSystem>();
    Systems::Add<DataTableSystem, HotfixSystem>();
    // Must stay without waits, because nearly all other systems hang on it directly or through
    // another one.
    Systems::Add<HotfixSystem>();
    Systems::Add<InputSystem, HotfixSystem>();
    Systems::Add<GameLevelSystem, HotfixSystem, DataTableSystem, ArchiveSystem>();
    Systems::Add<InteractiveObjectSystem, HotfixSystem>();
    Systems::Add<GameDataHandleSystem, HotfixSystem, DataTableSystem>();
    Systems::Add<SceneLoadSystem, HotfixSystem, LocalPlayerSystem, DataTableSystem>();
    // DataTableSystem isn't in this chain, so the tables may still be missing when this system
    // starts. Code that runs early must not read them yet.
    Systems::Add<LocalPlayerSystem, HotfixSystem, ArchiveSystem>();
    Systems::Add<LocalizationSystem, HotfixSystem, DataTableSystem>();
    // Has no waits, like HalvexSDKSystem, SeeThroughSystem and MusicSystem, so HotfixSystem
    // doesn't hold it back.
    Systems::Add<BISystem>();
    Systems::Add<HalvexSDKSystem>();
    Systems::Add<ScanSystem, HotfixSystem, SceneLoadSystem>();
    Systems::Add<SeeThroughSystem>();
    // Names only ArchiveSystem, but comes after TaskSystem and HotfixSystem as well, since
    // ArchiveSystem waits for both.
    Systems::Add<UserIdentificationSystem, ArchiveSystem>();
    Systems::Add<VideoSystem, HotfixSystem>();
    Systems::Add<MusicSystem>();
    Systems::Add<AddressableGameobjectPool, HotfixSystem>();
    Systems::Add<ShowRoleSystem, HotfixSystem>();
    Systems::Add<SpritePackSystem, HotfixSystem>();
    Systems::Add<TaskSystem, HotfixSystem>();
    Systems::Add<TimeLineSystem, HotfixSystem>();
    Systems::Add<TimeScaleSystem, HotfixSystem>();
    Systems::Add<VFXSystem, HotfixSystem>();
    Systems::Add<DynamicCanvasSystem, HotfixSystem>();
    Systems::Add<ViewSystem, HotfixSystem, LocalPlayerSystem>();
}

}  // namespace Ashvane
