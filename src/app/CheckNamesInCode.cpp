/*
 * Checks that the names written in the game's code exist in its content: assets, screens, settings
 * files, layers, navigation areas and agents. Asset names are handed to the AssetStore, and those
 * with a known class also to the ContentNotes, both kept per world. Screens and settings are
 * really loaded, since building or reading them brings their mistakes to light. Problems that are
 * found directly here are added to the caller's faults, and the checks go on after them, so that
 * one pass reports as much as possible.
 */
#include "app/CheckNamesInCode.h"

#include <array>
#include <filesystem>
#include <span>
#include <string>
#include <typeinfo>

#include <fmt/format.h>

#include "abilities/AbilityCatalogue.h"
#include "core/assets/AddressDefine.h"
#include "core/helpers/NavMeshDefine.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentNotes.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/AtlasConfigController.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/runtime/settings/DebugConfigController.h"
#include "plugins/rules/AdLogicManager.h"
#include "ui/ViewBase.h"

namespace Ashvane {

namespace {

// Assets that code names. Add new ones here; a test finds sounds and effects that are missing in these lists.
constexpr std::string_view Sounds[] = {
    "AU_Bow_Shot",
    "AU_ChallengeLevel_Warn",
    "AU_Fountain_Interact_1",
    "AU_Fountain_Interactive_1",
    "AU_Godlike_ChargeFull",
    "AU_LevelExit_Close",
    "AU_LevelExit_Open",
    "AU_MonsterGen",
    "AU_RewardPreview_Appear",
    "AU_RewardPreview_Disappear",
    "AU_Reward_Drop",
    "AU_Reward_Interact",
    "AU_Reward_Interactive",
    "AU_RoofExit_Interact_1",
    "AU_RoofFire_Burn",
    "AU_RoofFire_BurnViolently_2",
    "AU_Trap_Arm",
    "AU_Trap_Strike",
    "AU_UI_RewardAbsorb",
};
// Expected to be templates with this component, so a name in the wrong list would be checked
// against the wrong class.
constexpr std::string_view Effects[] = {
    // templates with a `VFXInstance`; `Others` has those without one
    "EF_Blast",
    "EF_Common_collectcomplete",
    "EF_Warn_Bomb",
    "EF_common_heal",
};
// These are of various kinds, so they are expected by address alone, without a class.
constexpr std::string_view Others[] = {
    AbilityCatalogue::CatalogueAddress,
    AddressDefine::BloodElement,
    AddressDefine::ComboKillCurve,
    AddressDefine::DamageElement,
    AddressDefine::DynamicSpriteLable,
    AddressDefine::FelixFight1,
    AddressDefine::FinalKillCurve,
    AddressDefine::FlashCurve,
    AddressDefine::FootPrint,
    AddressDefine::PreStory,
    AddressDefine::RebirthCurve,
    AddressDefine::RoleProfileTemplate,
    AddressDefine::Sound,
    AddressDefine::UnlockTemplate,
    "Athena_symbol",
    "CasualScenePosVolume",
    "DamageSettings",
    "EF_Common_die01",
    "EF_common_preview_choose",
    "EF_common_preview_loop",
    "GoldIcon",
    "HealthIcon",
    "Hephaistos_symbol",
    "InteractableRoleHeadUI",
    "MiscConfiguration",
    "MonsterSpawner",
    "MusicConfiguration",
    "RebirthIcon",
    "RewardItem",
    "RoleProfileIcon",
    "ScanRing",
    "ScanTint",
    "ScenePostVolume",
    "Zeus_symbol",
};
// The spelling must match the project file exactly, because these names are looked up as text.
constexpr std::array Layers{"Default", "UI", "Player", "Monster", "Interactor", "Pillar", "Bullet", "Ground"};
constexpr std::array Areas{"Walkable", "Not Walkable", "Jump", "CanFly", "Trap"};
constexpr std::array Agents{"Humanoid"};

// All assets must be of the class, or templates with such a component.
void Expect(std::span<const std::string_view> assets, const std::type_info& wanted) {
    for (const std::string_view address : assets) {
        Engine::PerWorld<Engine::AssetStore>().Expect(address, "The game's code");
        // Keeps a pointer to the type_info, which is valid because such objects live until the
        // program ends. The address is copied into a string of its own.
        Engine::PerWorld<Engine::ContentNotes>().Names.push_back({std::string(address), "The game's code", &wanted});
    }
}

void CheckProject(Engine::Faults& faults) {
    const auto require = [&](bool fact, const char* place, const char* name) {
        if (!fact) faults.Texts.push_back(fmt::format("project.json: {}: the game needs \"{}\"", place, name));
    };
    for (const char* const layer : Layers) {
        // ReadLayer's own message goes into this local object and is dropped; require then reports
        // the layer as a need of the game, with its place in project.json.
        Engine::Faults unknown;  // stays empty when an asset has already reported this layer
        Engine::ReadLayer(layer, unknown);
        require(!unknown, "/layers", layer);
    }
    if (Engine::LayerName(0).empty()) return;  // the project file can't be read, which was already reported
    // A negative index means that the name is unknown; 0 is a valid one.
    for (const char* const area : Areas) require(Engine::Navigation::Area(area) >= 0, "/navigation/Areas", area);
    for (const char* const agent : Agents) {
        require(NavMeshDefine::GetAgentType(agent) >= 0, "/navigation/Agents", agent);
    }
}

// Makes the screen once. Views log the parts that are missing in them.
void CheckScreen(ViewFactory::ViewId id, Engine::Faults& faults) {
    const std::string address = ViewFactory::Address(id);
    Engine::PerWorld<Engine::AssetStore>().Expect(address, "The game's code");
    const auto screen = Engine::Held<Engine::Template>::Now(address);
    // A screen that can't be loaded has nothing to build.
    if (!screen) return;
    // The view is built on a copy, so the loaded template stays unchanged for later users. The
    // copy is destroyed when the function ends.
    const std::unique_ptr<Engine::SceneObject> root = Engine::Copy(screen->Original());
    // The view itself isn't needed; building it is the test. Catching here lets the loop over the
    // screens go on after a broken one, whose mistake is reported with the file it came from.
    try {
        ViewFactory::GenerateView(id, *root);
    } catch (const Engine::MissingObject&) {  // a reference that the file leaves out, which another check reports
    } catch (const std::exception& mistake) {
        faults.AddAt(Engine::PerWorld<Engine::AssetStore>().FileOf(address), mistake.what());
    }
}

// Loads settings that code reads by path. Loading reports mistakes in them.
template <class T> void RequireSettings(const std::string& path, Engine::Faults& faults) {
    // Callers give the path without its ending: "Configs/game" is looked for as
    // "Configs/game.json" in the resources folder.
    const std::string file = path + ".json";
    if (!std::filesystem::exists(Engine::Files::Path(Engine::Files::Folder::Resources, file))) {
        faults.Texts.push_back(fmt::format("resources/{}: the file is missing", file));
    }
    // The result is dropped, since the call is made for what loading reports. It also runs after a
    // missing file has been noted.
    Engine::Assets::Resource<T>(path);
}

void CheckSettings(Engine::Faults& faults) {
    using namespace Halvexkit;
    // The paths come from the classes that own them, so a changed path is followed here without an
    // edit.
    RequireSettings<ConfigurationController>(ConfigurationController::ConfigurationControllerPath, faults);
    RequireSettings<DebugConfigController>(DebugConfigController::DebugConfigControllerPath, faults);
    RequireSettings<Asset::AssetConfigController>(Asset::AssetConfigController::AssetConfigPath, faults);
    RequireSettings<Asset::AtlasConfigController>(Asset::AtlasConfigController::AtlasConfigPath, faults);
    RequireSettings<Engine::Template>("Adjust", faults);
    for (const char* const path : {"Configs/game", "Configs/rewardad"}) {
        RequireSettings<Engine::TextAsset>(path, faults);  // the code that reads these files checks their content
    }
}

}  // namespace

void CheckNamesInCode(Engine::Faults& faults) {
    Expect(Sounds, typeid(Engine::AudioClip));
    Expect(Effects, typeid(VFXInstance));
    for (const std::string_view address : Others) {
        Engine::PerWorld<Engine::AssetStore>().Expect(address, "The game's code");
    }
    Engine::PerWorld<Engine::ContentNotes>().Texts.push_back(
        {Halvexkit::AdLogicManager::NotReadyTip, "The game's code"});  // the tables have all other texts of code
    for (const ViewFactory::ViewId id : ViewFactory::Known()) CheckScreen(id, faults);
    // Runs after the screens, whose loading may already have reported an unknown layer;
    // CheckProject then doesn't report it again.
    CheckProject(faults);
    CheckSettings(faults);
}

}  // namespace Ashvane
