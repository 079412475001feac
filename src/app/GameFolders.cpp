/*
 * Strings the set-up steps of the game's folders into one list of functions without arguments,
 * which main hands to the engine. The systems come first, the kinds follow, and the readiness test
 * and the content checks stand behind them. Steps that need an argument or several calls are
 * wrapped in small local functions, since an entry can carry nothing but an address.
 */
#include "app/GameFolders.h"

#include "abilities/AbilityCatalogue.h"
#include "abilities/AbilityKinds.h"
#include "abilities/CheckAbilities.h"
#include "abilities/CheckBlows.h"
#include "actors/ActorKinds.h"
#include "actors/CheckFigures.h"
#include "app/AppKinds.h"
#include "app/CheckNamesInCode.h"
#include "app/GameSystems.h"
#include "battle/BattleKinds.h"
#include "battle/tasks/CheckTrees.h"
#include "combat/CombatKinds.h"
#include "core/CoreKinds.h"
#include "core/systems/SystemController.h"
#include "data/CheckTableNames.h"
#include "effects/EffectKinds.h"
#include "engine/app/CheckContent.h"
#include "engine/app/Start.h"
#include "kit/assets/DeliveryKinds.h"
#include "kit/runtime/KitKinds.h"
#include "kit/runtime/device/SystemInfomation.h"
#include "levels/LevelKinds.h"
#include "levels/objects/NoteTips.h"
#include "plugins/PluginKinds.h"
#include "plugins/rules/CheckAdConfigs.h"
#include "plugins/settings/CheckPluginsInfo.h"
#include "samples/Samples.h"
#include "samples/arena/ArenaKinds.h"
#include "screens/ScreenKinds.h"
#include "sounds/SoundKinds.h"
#include "ui/UIKinds.h"

namespace Ashvane {

namespace {

// Whether a scene from the command line can be opened: it needs the game's systems and the abilities.
bool IsReady() { return SystemController::Started() && !AbilityCatalogue::IsLoading(); }
// In IsReady the catalogue is asked only once the systems have started, because `&&` stops at the
// first false.
void WaitForSystems() { Engine::TellWhenReady(&IsReady); }

// Makes one entry out of two registrations.
void AddClientKitKinds() {
    AddKitKinds();
    AddDeliveryKinds();
}

void AddContentChecks() {
    // The loop takes its element type from the braces, so each check must have the same signature
    // as CheckNamesInCode: it takes an Engine::Faults& and returns nothing.
    for (const auto check : {CheckTableNames, CheckNamesInCode, CheckTrees, CheckFigures, CheckAbilities, CheckBlows,
                             NoteTips, Halvexkit::CheckAdConfigs, Plexor::CheckPluginsInfo}) {
        Engine::AddContentCheck(check);
    }
}

}  // namespace

const std::vector<void (*)()>& GameFolders() {
    // Built at the first call and kept until the program ends, so callers may hold on to the
    // reference.
    static const std::vector<void (*)()> folders{
        AddGameSystems,
        AddAppKinds,
        AddCoreKinds,
        AddBattleKinds,
        AddEffectKinds,
        AddSoundKinds,
        AddCombatKinds,
        AddActorKinds,
        AddAbilityKinds,
        AddUIKinds,
        AddScreenKinds,
        AddLevelKinds,
        AddSampleKinds,
        AddArenaKinds,
        AddPluginKinds,
        AddClientKitKinds,
        WaitForSystems,
        AddContentChecks,
        Halvexkit::SystemInfomation::RequestADID,
    };
    return folders;
}

}  // namespace Ashvane
