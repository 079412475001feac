/*
 * Plays the game mostly through its input, by touches and held keys. `OnFrame` lifts the last
 * touch, counts rooms and watches for progress, then picks one thing to do: touch a known screen,
 * `Fight` while a monster lives, or `GoOn` to a reward or exit. Both walk with `WalkTo`, which
 * follows the navigation path and sidesteps when `IsHeld` finds no headway. Keys go through
 * `HoldKeys`, whose `m_Held` mirrors what is pressed. `CountRooms` and `WatchProgress` share
 * `m_LastProgress`, and with `QuitsAfterwards` they end the program after enough runs or a long
 * standstill.
 */
#include "samples/bot/Bot.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <iostream>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/helpers/GlobalDefine.h"
#include "core/helpers/MathematicUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/app/Loop.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "levels/GameLevelSystem.h"
#include "levels/LevelRoomMonsterDebugger.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "plugins/rules/AdLogicManager.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

using Engine::Key;
using Engine::PerWorld;
using Engine::Vector2;
using Engine::Vector3;

// The widget to touch in each screen. In screens with a choice, the bot alternates between the choice and the button.
struct Way {
    const char *Screen, *Node, *Choice = nullptr;  // `Choice` is a list, of which the first entry is touched
};
// `TouchScreen` takes the first entry whose node is active. The windows within `RoleProfile`
// therefore stand before the profile's own close button, which would otherwise be touched first.
constexpr std::array Ways{
    Way{"PropDetail", "Content/Btn_Close"},  // only a person opens the screens up to `Login`, and the bot closes them
    Way{"RewardsResult", "Content/Btn_Close"},
    Way{"AbilityDetail", "Image_Bg"},
    Way{"AbilityReplace", "Image_Bg"},
    Way{"RoleProfile", "Content/Information/UpLevel/Window/Btn_Close"},
    Way{"RoleProfile", "Content/Information/LevelReward/Window/Btn_Close"},
    Way{"RoleProfile", "Content/Talents/Detail/Window/Btn_Close"},
    Way{"RoleProfile", "Func/BtnClose"},
    Way{"Login", "Button"},
    Way{"Relive", "CancelButton"},
    Way{"AbilityChoose", "ChoosePanel/Buttons/Btn_Confirm", "ChoosePanel/Abilitys"},
    Way{"AbilityIntensify", "ChoosePanel/Buttons/Btn_Confirm", "ChoosePanel/Abilitys"},
    Way{"HammerAbilityChoose", "ChoosePanel/Buttons/Btn_Confirm", "ChoosePanel/Abilitys"},
    Way{"ArtemisTest", "BtnConfirm", "SelectList"},
    Way{"PaintingDialog", "FullScreenClickable"},
    Way{"Video", "SkipButton"},
};

// Descends one name at a time: "Content/Btn_Close" looks up `Content`, then `Btn_Close`, and then
// the path is empty. A null object ends the search with null, and an empty path returns the object
// itself.
const Engine::SceneObject* Find(const Engine::SceneObject* object, std::string_view path) {
    while (object != nullptr && !path.empty()) {
        const std::size_t slash = std::min(path.find('/'), path.size());
        object = object->Child(path.substr(0, slash));
        path.remove_prefix(std::min(slash + 1, path.size()));
    }
    return object;
}

// Returns the middle of a widget, in pixels.
Vector2 PixelOf(const Engine::SceneObject& widget) {
    const Engine::Transform* canvas = &widget.GetTransform();
    while (canvas->Parent() != nullptr && canvas->Object().Get<Engine::Canvas>() == nullptr) canvas = canvas->Parent();
    const Engine::Rect area = Engine::RectTransform::Of(&widget.GetTransform())->Area();
    const Engine::Matrix4 toCanvas = Engine::Inverse(canvas->WorldMatrix()) * widget.GetTransform().WorldMatrix();
    const Vector3 middle = TransformPoint(toCanvas, {area.X + area.Width / 2, area.Y + area.Height / 2, 0});
    // Pixels per canvas unit. On a screen of 1920 x 1080 with a canvas 720 high it is 1.5, and a
    // middle at x = 100 lands on 960 + 150 = 1110, since the canvas coordinates are counted from
    // the centre of the screen.
    const float unit = float(Engine::Screen::Height()) / Engine::CanvasSize().y;
    return {float(Engine::Screen::Width()) / 2 + middle.x * unit,
            float(Engine::Screen::Height()) / 2 + middle.y * unit};
}

// Whether there is a video to watch for another life. It is loaded in real time, and the bot may play faster.
bool CanBeRevived() {
    return Halvexkit::AdLogicManager::Instance().ShouldShowRV(Halvexkit::RewardedVideoPositionEnum::E_Rebirth, false);
}

// Whether this is a fire that returns to the hub.
bool GivesUp(const Engine::Component& object) {
    // Goes by the name with which the kind was registered. Renaming it there must be followed
    // here, or the bot would take the fire for a goal.
    const auto* const kind = Engine::Kinds<Engine::Component>::Of(object);
    return kind != nullptr && kind->Name == "GameRestartPoint";
}

bool LeadsOn(InteractiveObject& object) {
    return object.GetObjectType() == InteractiveObject::ObjectType::Operation && !object.IsInteractiveDisable &&
           object.GetInteractiveIconType() != InteractiveType::Npc && !GivesUp(object) &&
           object.Collider() != nullptr && object.Collider()->ActiveAndEnabled();
}

// Returns the nearest reward or, when there is none, the nearest exit.
InteractiveObject* NextObject() {
    InteractiveObject *reward = nullptr, *exit = nullptr;
    for (InteractiveObject* const object : Engine::LiveList<InteractiveObject>::All()) {
        if (!LeadsOn(*object)) continue;
        // Refers to one of the two pointers, so that one comparison serves both. What isn't an
        // entrance counts as a reward, and even a distant reward comes before a near exit.
        InteractiveObject*& nearest = dynamic_cast<GameLevelEntrance*>(object) != nullptr ? exit : reward;
        if (nearest == nullptr || object->CompareTo(*nearest) > 0) nearest = object;
    }
    return reward != nullptr ? reward : exit;
}

}  // namespace

void Bot::OnFrame() {
    const bool isFirstSceneLoaded = Engine::FindRoot("StaticCanvas") != nullptr;
    if (!isFirstSceneLoaded || !SystemController::Started()) return;
    if (m_Touched) {
        PerWorld<Engine::InputState>().Lift(1);
        m_Touched.reset();
    }
    CountRooms();
    WatchProgress();
    if (Strong && Hero() != nullptr && !Hero()->HasAllTag(ActorTag::Unbeatable)) Hero()->AddTag(ActorTag::Unbeatable);
    // The order counts: `TouchScreen` makes taps itself, so it is asked after the test for
    // loading. Empty keys stop the hero, who would otherwise walk on with those last held.
    if (SystemController::SceneLoadSystem->IsLoading() || TouchScreen() || Hero() == nullptr ||
        !SystemController::InputSystem->GetPlayerControlState()) {
        return HoldKeys({});
    }
    const auto& monsters = SystemController::MonsterSpawnSystem->AllMonsters();
    const auto lives = [](const auto& monster) { return monster && monster->IsAlive(); };
    std::ranges::any_of(monsters, lives) ? Fight() : GoOn();
}

void Bot::CountRooms() {
    const GameLevelSystem& levels = *SystemController::GameLevelSystem;
    // Passes once for each change of room. `m_Room` is 0 until the first one, so starting in the
    // hub doesn't count as a finished run.
    if (!levels.CurrentRoom || levels.CurGameLevelID == m_Room) return;
    const bool isHub = levels.CurGameLevelID == GlobalDefine::HomeLevelID,
               wasRunning = m_Room != 0 && m_Room != GlobalDefine::HomeLevelID;
    const int won = SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime;
    if (m_Room == 0) m_Won = won;  // the saved game may have won runs
    // The archive's number tells how the run ended: with 4 before, 5 now means won and 4 means
    // fell. `m_Room` still names the last room here, so it is updated at the end.
    if (isHub && wasRunning) {
        m_RunsDone++;
        std::cout << fmt::format("run {}: {} rooms, {} monsters, {:.0f} s, {} in room {}\n", m_RunsDone, m_Rooms,
                                 m_Monsters, Engine::Time::Now() - m_RunBegan, won > m_Won ? "won" : "fell", m_Room);
        m_Won = won;
    }
    if (isHub) m_Rooms = m_Monsters = 0, m_RunBegan = Engine::Time::Now();
    if (!isHub) m_Rooms++;
    if (isHub && m_RunsDone >= Runs && QuitsAfterwards) PerWorld<Engine::Loop>().Quit();
    m_Room = levels.CurGameLevelID;
    m_LastProgress = Engine::Time::Now();
}

void Bot::WatchProgress() {
    constexpr float Patience = 60;  // seconds
    const int count = int(SystemController::MonsterSpawnSystem->AllMonsters().size());
    // Progress is a falling count or, in `CountRooms`, a new room. From 5 to 3 adds 2 to the
    // monsters of the run, while a rise is just remembered.
    if (count < m_LastCount) {
        m_Monsters += m_LastCount - count;
        m_LastProgress = Engine::Time::Now();
    }
    m_LastCount = count;
    if (Engine::Time::Now() - m_LastProgress < Patience || !m_Stuck.empty()) return;
    const GameLevelRoom* const room = CurrentRoom();
    const std::string state = room == nullptr
                                  ? "no room"
                                  : fmt::format("{}, rewards {}", room->IsCompleted ? "cleared" : "not cleared",
                                                room->IsRewardAcquired() ? "taken" : "not taken");
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    m_Stuck =
        fmt::format("stuck in room {} ({}), screen {}, {}, {} monsters, hero at {:.1f} {:.1f}, on the way to {}",
                    m_Room, state, panel != nullptr ? ViewFactory::Address(panel->ViewId) : "none",
                    SystemController::InputSystem->GetPlayerControlState() ? "no lock" : "control locked", count,
                    Hero() != nullptr ? Hero()->Position().x : 0, Hero() != nullptr ? Hero()->Position().z : 0, m_Aim);
    std::cout << m_Stuck << '\n';
    if (QuitsAfterwards) PerWorld<Engine::Loop>().Quit(1);
}

bool Bot::TouchScreen() {
    const Engine::SceneObject* const canvas = Engine::FindRoot("StaticCanvas");
    for (auto [screen, node, choice] : Ways) {
        if (Dodges && std::string_view(screen) == "Relive" && CanBeRevived()) node = "SureButton";
        const Engine::SceneObject* const view = canvas != nullptr ? canvas->Child(screen) : nullptr;
        const Engine::SceneObject* widget = Find(view, node);
        if (widget == nullptr || !widget->ActiveInHierarchy()) continue;
        // True during the rest as well, so that `OnFrame` keeps the hero still while the screen is
        // open.
        if (RestsFromTap()) return true;
        m_ChoosesNext = !m_ChoosesNext;
        // `m_ChoosesNext` flips with each tap on a screen, so of two taps in a row one picks the
        // first entry and the other presses the button, in either order. The list must have an
        // entry by then.
        if (choice != nullptr && m_ChoosesNext) widget = &Find(view, choice)->GetTransform().ChildAt(0).Object();
        Tap(PixelOf(*widget));
        return true;
    }
    return false;
}

void Bot::Tap(Vector2 pixel) {
    constexpr float Rest = 0.33f;  // seconds
    PerWorld<Engine::InputState>().Touch(1, pixel);
    m_Touched = pixel;
    m_NextTouch = Engine::Time::UnscaledNow() + Rest;
}

bool Bot::RestsFromTap() const { return Engine::Time::UnscaledNow() < m_NextTouch; }

void Bot::Fight() {
    const float reach = Hero()->RoleID() == GlobalDefine::ArtemisID ? 7 : 2.2f;  // metres
    const float now = Engine::Time::Now();
    if (Strong && now >= m_NextKill) {
        m_NextKill = now + 1;
        return LevelRoomMonsterDebugger::KillAllMonster();
    }
    const MonsterActor* nearest = nullptr;
    for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
        if (monster && monster->IsAlive() &&
            (nearest == nullptr || LevelRoomMonsterDebugger::CompareMonsterByDistance(*monster, *nearest) < 0)) {
            nearest = monster.Get();
        }
    }
    // A dodge has its own keys, which `WalkTo` would replace, so it is asked first. `WalkTo`
    // brings the hero closer and is true once he is within reach, so attacks begin there.
    if ((Dodges && Dodge()) || nearest == nullptr || !WalkTo(nearest->Position(), reach)) return;
    // Starts from the walking keys that `WalkTo` has just set, since `HoldKeys` lifts whatever
    // isn't in the new set.
    std::set<Key> keys = m_Held;
    const auto tap = [&](Key key, float every) {  // seconds
        constexpr float Press = 0.17f;
        // The key is in the set for the first 0.17 seconds of each period. With a period of 0.33,
        // time 1.0 leaves 0.01 and the key is in; time 1.2 leaves 0.21 and it is out.
        std::fmod(now, every) < Press ? void(keys.insert(key)) : void(keys.erase(key));
    };
    tap(Key::J, 0.33f);
    if (Dodges) tap(Key::K, 3.3f), tap(Key::L, 5.5f);
    HoldKeys(keys);
}

bool Bot::Dodge() {
    constexpr float Press = 0.2f;  // seconds
    // Returning without a change of keys keeps Space and the direction held for the 0.2 seconds.
    if (Engine::Time::Now() < m_DodgeEnd) return true;
    if (m_Reflexes.Waits()) return true;  // keeps walking until the dodged attack is over
    const auto way = m_Reflexes.WayOut(*Hero());
    if (!way) return false;
    std::set<Key> keys = KeysTowards(*way);
    keys.insert(Key::Space);
    HoldKeys(keys);
    m_DodgeEnd = Engine::Time::Now() + Press;
    return true;
}

// Goes to the rewards first, then to an exit.
void Bot::GoOn() {
    InteractiveObject* const target = NextObject();
    const auto& used = SystemController::InteractiveObjectSystem->ActiveObject;
    m_Aim = target == nullptr
                ? "nothing"
                : fmt::format("{} at {:.1f} {:.1f}, in touch with {}", target->Object().Name,
                              target->Collider()->WorldBounds().Center.x, target->Collider()->WorldBounds().Center.z,
                              used ? used->Object().Name : "nothing");
    if (target == nullptr) {  // monsters don't appear near the hero, so the bot walks around
        // The target circles the hero at 3 metres, by one radian a second. That is beyond the 0.5
        // metres that count as arrival, so he keeps walking.
        const float turn = Engine::Time::Now();
        WalkTo(Hero()->Position() + Vector3{std::sin(turn) * 3, 0, std::cos(turn) * 3}, 0.5f);
        return;
    }
    InteractiveObjectSystem& objects = *SystemController::InteractiveObjectSystem;
    if (objects.ActiveObject.Get() == target) {
        HoldKeys({});
        const Engine::SceneObject* const canvas = Engine::FindRoot("StaticCanvas");
        const auto* const use =
            canvas != nullptr ? Find(canvas, "GameMain/InputControl/InteractiveStage/Use") : nullptr;
        if (use != nullptr && use->ActiveInHierarchy() && !RestsFromTap()) Tap(PixelOf(*use));
        return;
    }
    WalkTo(target->Collider()->WorldBounds().Center, 0.5f);
}

// Whether the hero is stuck against something. The bot then takes another direction for a moment.
bool Bot::IsHeld() {
    constexpr float Patience = 1, Detour = 0.67f;  // seconds
    constexpr float Crawl = 0.6f;                  // metres per second
    const Vector3 place = Hero()->Position();
    // 0.6 metres a second are 0.01 metres in a frame of 1/60 s. Slower frames add up in
    // `m_HeldTime`, and one that gets on sets it back to 0.
    const bool getsOn = Distance(place, m_LastPlace) >= Crawl * Engine::Time::Delta();
    m_HeldTime = getsOn ? 0 : m_HeldTime + Engine::Time::Delta();
    m_LastPlace = place;
    if (Engine::Time::Now() < m_DetourEnd) return true;
    if (m_HeldTime < Patience) return false;
    m_HeldTime = 0;
    m_DetourEnd = Engine::Time::Now() + Detour;
    // An angle in radians, from which `WalkTo` makes a direction. Steps of 2, about 115 degrees,
    // lead the next detour elsewhere if this one fails.
    m_Detour += 2;
    return true;
}

bool Bot::WalkTo(Vector3 target, float near) {
    const Vector3 from = Hero()->Position();
    target.y = from.y;
    Vector3 way = ProjectOnPlane(target - from, {0, 1, 0});
    const bool isThere = Length(way) < near;
    // `IsHeld` has to run before the path is used, because it can begin a detour in this very
    // frame, and `m_DetourEnd` then keeps the path from overriding it.
    if (!isThere && IsHeld()) way = {std::sin(m_Detour), 0, std::cos(m_Detour)};
    const auto corners = Engine::Navigation::Path(from, target, Hero()->NavMeshQueryFilter());
    if (!isThere && corners && Engine::Time::Now() >= m_DetourEnd) {
        // Skips corners within 0.3 metres, which are as good as reached and would give no useful
        // direction. Without a path or a further corner, `way` stays the straight line.
        const auto ahead = std::ranges::find_if(
            *corners, [&](Vector3 corner) { return MathematicUtility::GroundDistance(corner, from) > 0.3f; });
        if (ahead != corners->end()) way = ProjectOnPlane(*ahead - from, {0, 1, 0});
    }
    // With a small `near` he stops on arrival. In a fight, where `near` is 2.2 or 7, he goes on
    // pressing towards the monster.
    HoldKeys(isThere && near < 1 ? std::set<Key>() : KeysTowards(way));
    return isThere;
}

// Converts a direction of the world into keys. W, which is up on the screen, is (1, 0, 1) in the world.
std::set<Key> Bot::KeysTowards(Vector3 way) {
    // Keys allow only eight directions. The threshold changes every frame, which gives the other directions on average.
    const float share = std::fmod(float(Engine::Time::FrameCount()) * 0.37f, 0.9f) + 0.05f;
    // Turns the world's axes into those of the screen: (1, 0, 0.5) has right 0.5, up 1.5 and
    // length 1.58. A share of 0.2 gives the limit 0.32, so W and D; 0.5 gives 0.79, so W alone. A
    // zero direction yields no keys, as the comparisons are strict.
    const float right = way.x - way.z, up = way.x + way.z, limit = std::hypot(right, up) * share;
    std::set<Key> keys;
    if (up > limit) keys.insert(Key::W);
    if (up < -limit) keys.insert(Key::S);
    if (right > limit) keys.insert(Key::D);
    if (right < -limit) keys.insert(Key::A);
    return keys;
}

void Bot::HoldKeys(const std::set<Key>& keys) {
    Engine::InputState& input = PerWorld<Engine::InputState>();
    // Sends just the differences: from W and J to W and D, J is lifted, D is pressed and W stays
    // down. For that, `m_Held` must match the state of the input, so keys shouldn't be pressed
    // elsewhere.
    for (const Key key : m_Held) {
        if (!keys.contains(key)) input.Lift(key);
    }
    for (const Key key : keys) {
        if (!m_Held.contains(key)) input.Press(key);
    }
    m_Held = keys;
}

}  // namespace Ashvane
