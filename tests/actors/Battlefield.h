/*
 * Builds a small playable world for tests out of content written in code. Fighters writes tables,
 * templates, animations and a behaviour tree into a content folder, mixing in the abilities that a
 * test passes. Battlefield owns that content and the world that loads it, lays a floor, sets up a
 * camera and starts the systems. Its methods for adding a hero or a monster run frames until the
 * actor is there, so a test can use the returned reference at once. Clip lengths, health and
 * speeds chosen here are the numbers that the tests calculate with.
 */
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "abilities/AbilityCatalogue.h"
#include "abilities/AbilityKinds.h"
#include "actors/ActorKinds.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "app/GameSystems.h"
#include "battle/LocalPlayerSystem.h"
#include "combat/CombatKinds.h"
#include "combat/damage/DamageTaker.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/TableWriter.h"
#include "effects/EffectKinds.h"
#include "engine/assets/SceneChanges.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "levels/GameLevelSystem.h"
#include "levels/LevelKinds.h"
#include "sounds/SoundKinds.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"
#include "ui/UIKinds.h"

namespace Ashvane {

// Content that a test adds to the fighters below.
struct TestAbilities {
    std::vector<std::string> Assets;  // such as {"kind": "Ability_Passivity", "ID": 7}
    std::string Arrow;                // the bullet with the address "Arrow", if any
    std::vector<Tables::Skill> Skills;
    std::vector<Tables::Buff> Buffs;
    std::vector<Tables::GodWish> Wishes;
    std::vector<Tables::GodWishLevel> WishLevels;
    std::vector<Tables::GodWishQuality> WishQualities;
    std::vector<Tables::GodEnergy> GodEnergies;
    // Fighters overwrites the ID, resource, speeds, health, material and mass, so values given
    // here for those are lost.
    Tables::Role Role;  // the hero's attacks and dash
    // Fields that Fighters sets itself, such as the blood thresholds and the retreat values, are
    // overwritten here too.
    Tables::Global Global;
};

// Authored fighters: a hero, two kinds of monsters and a boss. Birth, hurt and death last 0.2 s, a relive 0.4 s.
struct Fighters : Engine::SmallContent {
    // MissingHero has a row in the role table, but its resource "Missing" is not among the assets
    // that the constructor adds.
    static constexpr int Hero = 1, MissingHero = 2, Husk = 101, Brute = 102, Boss = 109;

    Fighters(float retreatDuration, const TestAbilities& abilities) {
        // Without overwrite_existing the copy would fail if the folder already had a project.json.
        // ASHVANE_CONTENT has to be a string literal, as it is joined with the file name by the
        // compiler.
        std::filesystem::copy_file(ASHVANE_CONTENT "/project.json", Path() + "/project.json",
                                   std::filesystem::copy_options::overwrite_existing);
        Tables::TableWriter tables;
        // A copy, because the caller's abilities are const. What the test has set for attacks and
        // dash stays in it.
        Tables::Role role = abilities.Role;
        role.ID = Hero, role.Res = "Hero", role.RotationSpeed = 720, role.BasicMovementSpeed = 5, role.Health = 300;
        role.Material = Tables::BodyMaterial::Meat, role.BodyMass = 1;
        const Tables::Role missing{.ID = MissingHero, .Res = "Missing"};
        tables.WriteTable("Role", std::vector{role, missing});
        // The husk is the pattern for the other two monsters. It can be pushed back and
        // interrupted, and as an elite it has 100 points of shield on top of its 100 health.
        const Tables::Monster husk{.ID = Husk,
                                   .Category = Tables::MonsterCategory::Normal,
                                   .Res = 1,
                                   .NormalHP = 100,
                                   .EliteShield = 100,
                                   .Speed = 3,
                                   .Logic = "Tree",
                                   .BodyMass = 2,
                                   .Material = Tables::BodyMaterial::Meat,
                                   .CanBeRetreated = true,
                                   .CanBeInterrupt = true};
        // Whatever isn't changed below is the same as for the husk, including the tree, the shield
        // and the speed of 3. The boss can therefore be interrupted, while the brute can't.
        Tables::Monster brute = husk, boss = husk;
        brute.ID = Brute, brute.CanBeRetreated = false, brute.CanBeInterrupt = false,
        brute.Body = Tables::BodyType::Fat;
        boss.ID = Boss, boss.Category = Tables::MonsterCategory::Boss, boss.Name = "Warden", boss.NormalHP = 1000,
        boss.CanFly = true;
        tables.WriteTable("Monster", std::vector{husk, brute, boss});
        // The monsters have 1 as their resource, which leads to this row and from there to the
        // template "Monster". All three share that one template.
        tables.WriteTable("RoleResource", std::vector<Tables::RoleResource>{{.ID = 1, .Res = "Monster"}});
        // The reflect power of the chapter is added to that of the hero: with 0.5 of his own, a
        // reflected hit of 10 does 10 * (1 + 0.5) = 15 damage.
        tables.WriteTable("Chapter", std::vector<Tables::Chapter>{{.ID = 1, .ReflectPower = 1, .RetreatPower = 2}});
        Tables::Global global = abilities.Global;
        // Both ends of the random range are equal, so chance can't change the damage from run to
        // run.
        global.DamageRandomRange = {-10, -10}, global.BloodThreshold = {0.2f, 0.1f}, global.EliteBloodElementRate = 1;
        global.ReliveVFX = "Shine", global.RetreatDuration = retreatDuration, global.RetreatValue = 0.5f,
        global.ReflectMoveSpeeMultiplier = 2;
        tables.WriteTable("Global", std::vector{global});
        const Tables::Drama meeting{.ID = 1,
                                    .SentenceList = {1},
                                    .TriggerType = Tables::DramaTriggerType::MonsterID,
                                    .SectionPlayMode = Tables::SectionPlayMode::Random};
        // The drama refers to sentence 1, so its row has to be in the table written next.
        tables.WriteTable("Drama", std::vector{meeting});
        tables.WriteTable("DramaSentence", std::vector<Tables::DramaSentence>{{.ID = 1}});
        tables.WriteTable("Skill", abilities.Skills);
        tables.WriteTable("Buff", abilities.Buffs);
        tables.WriteTable("GodWish", abilities.Wishes);
        tables.WriteTable("GodWishLevel", abilities.WishLevels);
        tables.WriteTable("GodWishQuality", abilities.WishQualities);
        tables.WriteTable("GodEnergy", abilities.GodEnergies);
        // All tables go into one asset. A table has to be written before this line, or it would
        // not be in the bytes that are taken here.
        Add("TableData", "bytes", tables.Take());
        AddAbilities(abilities.Assets);
        // The asset exists just for tests that describe an arrow. An empty text would not be a
        // valid descriptor.
        if (!abilities.Arrow.empty()) Add("Arrow", "BulletDescriptor", abilities.Arrow);
        Add("Configuration", "ActorConfiguration", R"({"FootVFX": "Shine"})");
        Add("Skin", "material", R"({"shader": "Body"})");
        // Keys are pairs of time and value. The first curve holds the hero's flash at 0.25 for
        // 0.15 s, the second holds the monsters' at 0.75. They differ so that a test can tell
        // which of them was played.
        Add("FlashCurve", "curve set", R"({"Curve": [[[0, 0.25], [0.15, 0.25]], [[0, 0.75], [0.15, 0.75]],
            [[0, 0], [1, 0]], [[0, 1], [1, 1]]]})");
        // Each event leaves its own number in Heard, from 1 for the start of a hit to 4 for the
        // end of a death, and a later event replaces the number of an earlier one. The root waits
        // for an event, which keeps the tree running instead of finishing at once.
        Add("Tree", "behaviour tree", R"({"variables": {"Heard": "int"},
            "events": {
                "GethitStart": {"kind": "Set", "variable": "$Heard", "value": 1},
                "GethitEnd": {"kind": "Set", "variable": "$Heard", "value": 2},
                "DeadBegin": {"kind": "Set", "variable": "$Heard", "value": 3},
                "DeadEnd": {"kind": "Set", "variable": "$Heard", "value": 4}},
            "root": {"kind": "WaitEvent", "event": "Never"}})");
        // Birth, Hurt and Relive lead back to the looping Locomotion, while Death ends in the
        // resting state Dead. CheckFigures demands such ways out as well as the StateCallback
        // behaviour. The relive clip also moves the figure by 0.4 in 0.4 s and sends LeftFoot
        // after 0.1 s. Attacks have a layer of their own, which starts with weight 0 and rests in
        // an empty state.
        Add("Machine", "state machine", R"({"behaviours": ["StateCallback"], "parameters": {"MovementSpeed": 0},
            "layers": [
              {"entry": "Locomotion", "states": {
                "Locomotion": {"loop": true, "length": 1, "tracks": []},
                "Hurt": {"length": 0.2, "tracks": [], "next": "Locomotion"},
                "Birth": {"length": 0.2, "tracks": [], "next": "Locomotion"},
                "Death": {"length": 0.2, "tracks": [], "next": "Dead"},
                "Dead": {},
                "Relive": {"length": 0.4, "tracks": [], "next": "Locomotion", "move": [[0, 0, 1, 1], [0.4, 0.4, 1, 1]],
                           "events": [[0.1, "LeftFoot"]]}}},
              {"weight": 0, "entry": "OverrideEmpty", "states": {
                "OverrideEmpty": {}, "Attack": {"length": 0.5, "tracks": [], "next": "OverrideEmpty"}}}]})");
        // A capsule 1.8 high with its centre at 0.9 reaches from 0 to 1.8, so the position of the
        // object is that of the feet. The layer and the PlayerActor component are both required by
        // CheckFigures.
        Add("Hero", "template", R"({"layer": "Player", "components": [
            {"kind": "CharacterController", "Center": [0, 0.9, 0], "Radius": 0.5, "Height": 1.8},
            {"kind": "Animator", "Machine": "Machine"}, {"kind": "DamageTaker"},
            {"kind": "PlayerActor", "m_Configuration": "Configuration"}],
            "children": [{"name": "Body", "components": [{"kind": "SkinnedRenderer", "Materials": ["Skin"]}]}]})");
        // Has the same body as the hero, so distances in tests can be worked out alike for both.
        // NavAgent and TreeOwner are what a monster has in addition, for finding its way and for
        // its behaviour tree.
        Add("Monster", "template", R"({"layer": "Monster", "components": [
            {"kind": "CharacterController", "Center": [0, 0.9, 0], "Radius": 0.5, "Height": 1.8},
            {"kind": "Animator", "Machine": "Machine"}, {"kind": "DamageTaker"},
            {"kind": "NavAgent"}, {"kind": "TreeOwner"},
            {"kind": "MonsterActor", "m_Configuration": "Configuration",
             "m_SlotPoint": {"m_Slots": [{"Slot": "Tip"}]}}],
            "children": [{"name": "Body", "components": [{"kind": "SkinnedRenderer", "Materials": ["Skin"]}]}]})");
        Add("Shine", "template", R"({"components": [{"kind": "VFXInstance"}]})");
        Add("Mark", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 1},
            {"kind": "ParticleSystem", "Size": [4, 4], "Flat": true}]})");
        // The two numbers of FatScale become the width and depth of the child "Smoke", so a fat
        // monster's smoke is scaled by (3, 1, 4).
        Add("EF_Common_die01", "template", R"({"components": [
            {"kind": "MonsterEFInstance", "EFObject": "Smoke", "Duration": 0.5, "FatScale": [3, 4]}],
            "children": [{"name": "Smoke"}]})");
        Add("Relive", "template", R"({"rect": {}})");
        // The keys of the track hold time, value and the slopes before and after. The slope of 166
        // equals 83 / 0.5, so the number rises in a straight line: after 0.25 s it is at 41.5.
        Add("Numbers", "state machine", R"({"layers": [
            {"entry": "Rest", "states": {"Rest": {},
                "MonsterDamage": {"length": 0.5, "tracks": [
                    {"path": "Move", "property": "localPosition.y", "keys": [[0, 0, 0, 166], [0.5, 83, 166, 0]]}]},
                "PlayerLDamage": {"length": 0.5, "tracks": []}, "PlayerSDamage": {"length": 0.5, "tracks": []},
                "PlayerCure": {"length": 0.5, "tracks": []}}},
            {"entry": "Empty", "states": {"Empty": {}, "Combine": {"length": 0.2, "tracks": []}}}]})");
        // The paths are relative to this object and have to match the names of the children below.
        // The track in "Numbers" also refers to "Move", so renaming that child would break both.
        Add("DamageElement", "template", R"({"rect": {}, "components": [
            {"kind": "DamageElement", "Image": "Move/Symbol", "Text": "Move/Text", "Animator": ".",
             "AnimationTrans": "Move"}, {"kind": "Animator", "Machine": "Numbers"}],
            "children": [{"name": "Move", "rect": {}, "children": [
                {"name": "Symbol", "rect": {}, "components": [{"kind": "Image"}]},
                {"name": "Text", "rect": {}, "components": [{"kind": "Text"}]}]}]})");
        // Tests find the parts of the bar by these names. The two shield images lie below EliteHp,
        // so switching off that one object hides both when the shield is gone.
        Add("BloodElement", "template", R"({"rect": {}, "components": [{"kind": "BloodElement"}], "children": [
            {"name": "Animator", "rect": {}, "components": [{"kind": "Animator"}], "children": [
                {"name": "Blood", "rect": {}, "components": [{"kind": "Image"}]},
                {"name": "FakeBlood", "rect": {}, "components": [{"kind": "Image"}]},
                {"name": "EliteHp", "rect": {}, "children": [
                    {"name": "EliteBlood", "rect": {}, "components": [{"kind": "Image"}]},
                    {"name": "EliteFakeBlood", "rect": {}, "components": [{"kind": "Image"}]}]},
                {"name": "BossFlag", "rect": {}}]}]})");
    }

private:
    // Adds each text as an asset whose address is its ID and lists the IDs in the catalogue.
    // {"kind": "Ability_Passivity", "ID": 7} becomes the asset "7" of the kind Ability_Passivity,
    // with 7 among the catalogue's abilities. A text without an ID or a kind can't be used here.
    void AddAbilities(const std::vector<std::string>& assets) {
        Engine::Json catalogue;
        for (const std::string& text : assets) {
            Engine::Faults faults;
            const Engine::Json asset = Engine::Json::Parse(text, "ability", faults);
            Add(asset["ID"].ValueText(), asset["kind"].ValueText(), text);
            catalogue.Add(asset["ID"].ValueText());
        }
        Add("AbilityCatalogue", "AbilityCatalogue", R"({"Abilities": )" + catalogue.Text() + "}");
    }
};

// A floor of 20 by 20 metres for the fighters. All systems have started.
class Battlefield {
public:
    // The order matters: the scene is furnished first, then the systems are scheduled, the
    // abilities are preloaded and some frames run for that work, and last the chapter is chosen.
    explicit Battlefield(float retreatDuration = 0.2f, const TestAbilities& abilities = {})
        : Content(retreatDuration, abilities) {
        Engine::SceneObject& floor = Engine::CreateObject("Floor");
        floor.Layer = Engine::LayerIndex("Ground");
        // The box is 1 high, so half a metre down puts its upper side exactly at height 0, where
        // the fighters stand.
        floor.GetTransform().SetPosition({0, -0.5f, 0});
        floor.Add<Engine::BoxCollider>().Size = {20, 1, 20};
        // Raised once the floor is in place, so that listeners find it when they hear that the
        // scene stands.
        Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(Engine::PerWorld<Engine::Scenes>().Current());
        Engine::SceneObject& camera = Engine::CreateObject("PlayerCamera");  // looks at the northern half of the floor
        camera.GetTransform().SetParent(&Engine::CreateObject("CameraParent").GetTransform());
        camera.GetTransform().SetPosition({0, 1, -1});
        camera.Add<Engine::Camera>();
        SystemController::ScheduleAllSystem();
        AbilityCatalogue::Preload();
        World.Frames(10);
        // Chapter 1 is the one row that Fighters writes into the chapter table.
        SystemController::GameLevelSystem->CurChapterID = 1;
    }

    // Asks the player system for the hero and runs frames until he exists. The wait has no limit,
    // so his template has to be loadable. The frames after it let his arrival go on before the
    // test acts.
    PlayerActor& AddHero(Engine::Vector3 position = {}) {
        LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
        player.SetNowRole(Fighters::Hero, position, false);
        while (player.GetPlayerRole() == nullptr) World.Frame();
        World.Frames(12);
        return *player.GetPlayerRole();
    }
    // A monster must know its row before it is born, as birth already depends on it. The frames at
    // the end give loads that begin with the birth time to finish: an elite, for example, is
    // returned with its health bar in place.
    MonsterActor& AddMonster(int id, Engine::Vector3 position, bool elite = false) {
        MonsterActor& monster = Create<MonsterActor>("Monster");
        monster.Initialize(id, false, elite);
        monster.Born(position);
        World.Frames(3);
        return monster;
    }

    Fighters Content;  // declared before the world, which reads it
    // The kinds have to be registered for the names in the authored texts, such as "MonsterActor",
    // to be understood. Members are destroyed in reverse order, so the world is gone before its
    // content.
    GameWorld World{Content.Path(),
                    {AddGameSystems, AddCoreKinds, AddEffectKinds, AddSoundKinds, AddCombatKinds, AddActorKinds,
                     AddAbilityKinds, AddUIKinds, AddLevelKinds}};

private:
    // Loads a template and runs frames until the request has an outcome. The address has to exist
    // and its object must have a T, since the result is used without a check.
    template <class T> T& Create(const char* address) {
        const auto request = AddressableUtility::GetGameObject(address);
        while (request.Status() == Engine::RequestStatus::None) World.Frame();
        return *request.Result()->Get<T>();
    }
};

}  // namespace Ashvane
