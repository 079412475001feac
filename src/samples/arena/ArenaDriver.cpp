/*
 * Drives both sides of the fight directly. `OnStart` loads the blows and asks for the hero; his
 * arrival sets `m_Hero`, which `OnFrame` waits for, and starts `SendWaves`. The spawn callback
 * fills `m_Fighters`, and `OnFrame` then steers the hero, drives the monsters that are left and
 * shows his health. Attacks on both sides run as `Blow::Perform` routines, whose handles are kept
 * so that an old one can be stopped before the next. Fighters and routines point into `Wave` and
 * `Blows`, so these vectors mustn't change during the fight.
 */
#include "samples/arena/ArenaDriver.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "abilities/SkillDirector.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"
#include "engine/scene/StartRoutine.h"
#include "levels/GameLevelSystem.h"

namespace Ashvane {

using AnimationDefinition::State;
using Engine::Key;
using Engine::Vector3;

void ArenaDriver::OnStart() {
    Engine::Time::SetTargetFrameRate(Engine::Screen::RefreshRate());
    SystemController::GameLevelSystem->CurChapterID = 1;
    for (std::size_t i = 0; i < Blows.size(); i++) {
        Blows[i].Load();
        Buttons.at(i)->Clicked.Add(Engine::BindClosure<>(*this, [this, i] { Strike(i); }));
    }
    for (Foe& foe : Wave) foe.Attack.Load();
    const Tables::Role& role = SystemController::DataTableSystem->Table().RoleByID.At(Role);
    AddressableUtility::GetGameObject(role.Res, Engine::Bind<&ArenaDriver::OnHeroArrived>(*this));
}

void ArenaDriver::OnDestroy() { SystemController::MonsterSpawnSystem->ClearAllMonster(); }

void ArenaDriver::OnHeroArrived(Engine::SceneObject* object) {
    m_Hero = object->Get<PlayerActor>();
    m_Hero->Initialize(Role);
    m_Hero->Born({}, 225);
    m_Hero->OnDeadAnimationEnd += Engine::Bind<&ArenaDriver::OnHeroFallen>(*this);
    m_Hero->OnRealDead += Engine::Bind<&ArenaDriver::OnHeroDead>(*this);
    SystemController::LocalPlayerSystem->SetPlayerRole(m_Hero.Get());
    if (auto* const view = Engine::FindFirst<Engine::VirtualCamera>()) view->Follow = &m_Hero->GetTransform();
    Engine::StartRoutine(*this, SendWaves());
}

// What the relive screen would ask is answered with yes.
void ArenaDriver::OnHeroFallen(Actor& hero) {
    if (hero.Attribute().GetValue(AttributeType::LeftReliveCount) > 0) Engine::StartRoutine(*this, RaiseHero(false));
}

void ArenaDriver::OnHeroDead(Actor&) { Engine::StartRoutine(*this, RaiseHero(true)); }

// With `anew` he is born again at the starting place and the life count isn't touched here.
// Otherwise one life is spent, so 2 becomes 1. The waves go on meanwhile.
Engine::Routine ArenaDriver::RaiseHero(bool anew) {
    co_yield Engine::Wait::Seconds(1);
    if (anew) {
        m_Hero->Born({}, 225);
    } else {
        AttributeProperty& attributes = m_Hero->Attribute();
        attributes.SetValue(AttributeType::LeftReliveCount, attributes.GetValue(AttributeType::LeftReliveCount) - 1);
        m_Hero->Relive();
    }
}

// Waits in two steps after sending a wave. The monsters arrive by callback, so until all are in
// `m_Fighters`, an empty list would look like a beaten wave. Then it waits until no reference
// holds a monster, and clears the list, since the next wave is counted by its size.
Engine::Routine ArenaDriver::SendWaves() {
    const auto lives = [](const Fighter& fighter) { return bool(fighter.Monster); };
    while (true) {
        co_yield Engine::Wait::Seconds(1);
        SendWave();
        while (m_Fighters.size() < Wave.size()) co_yield Engine::Wait::Frame();
        while (std::ranges::any_of(m_Fighters, lives)) co_yield Engine::Wait::Frame();
        m_Fighters.clear();
    }
}

void ArenaDriver::SendWave() {
    for (std::size_t i = 0; i < Wave.size(); i++) {
        const Foe& foe = Wave[i];
        const Engine::Quaternion side = Engine::AngleAxis(360 * float(i) / float(Wave.size()), {0, 1, 0});
        const auto begin = [this, &foe](MonsterActor& monster) {
            monster.GetBehaviorTree().SetTree(nullptr);  // it is driven from here
            monster.Animator().Play(State::Born);
            m_Fighters.push_back({&monster, &foe, Engine::Time::Now() + foe.Interval, {}});
        };
        SystemController::MonsterSpawnSystem->SpawnMonster(foe.Monster, side * Vector3{0, 0, Distance}, side, false,
                                                           foe.Elite, Engine::BindClosure<MonsterActor&>(*this, begin));
    }
}

void ArenaDriver::OnFrame() {
    if (!m_Hero) return;
    SteerHero();
    for (Fighter& fighter : m_Fighters) {
        // The entry of a monster that is gone stays in the list, since `SendWaves` compares its
        // size with that of the wave.
        if (fighter.Monster) Drive(fighter);
    }
    ShowHealth();
}

void ArenaDriver::SteerHero() {
    constexpr Key keys[] = {Key::J, Key::K, Key::L};
    for (std::size_t i = 0; i < std::min(std::size(keys), Blows.size()); i++) {
        if (Engine::Input::Down(keys[i])) Strike(i);
    }
    const bool strikes = m_Hero->SkillDirector().CurrentStage() != SkillStage::Invalid;
    const Vector3 way = strikes ? Vector3() : Way();
    m_Hero->Move(way * (m_Hero->Locomotion().MovementSpeed() * Engine::Time::Delta()), Length(way));
}

Vector3 ArenaDriver::Way() const {
    Engine::Vector2 pull = Pad->Pull();
    const auto key = [&](Key which, Engine::Vector2 side) { pull += Engine::Input::Held(which) * side; };
    key(Key::W, {0, 1});
    key(Key::A, {-1, 0});
    key(Key::S, {0, -1});
    key(Key::D, {1, 0});
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    // Flattening the camera's direction keeps the walk on the ground when the camera is tilted.
    // The cross product of up and ahead is the right-hand side: (0, 1, 0) and (0, 0, 1) give (1,
    // 0, 0).
    const Vector3 ahead = Normalize(Engine::ProjectOnPlane(camera->GetTransform().Forward(), {0, 1, 0}));
    const Vector3 way = ahead * pull.y + Cross({0, 1, 0}, ahead) * pull.x;
    // Limits the length to 1 and leaves a gentler pull as it is. W and D together give 1.41,
    // scaled to 1, while half a pull of the stick stays 0.5.
    return way / std::max(Length(way), 1.0f);
}

// Where the player points, else at whoever is nearest.
Vector3 ArenaDriver::Aim() const {
    Vector3 aim = Way();
    if (Length(aim) > 0) return aim;
    float nearest = 6;  // metres; further off it isn't him who is meant
    for (const Fighter& fighter : m_Fighters) {
        if (!fighter.Monster || !fighter.Monster->CanMakeDamage()) continue;
        const Vector3 way = Engine::ProjectOnPlane(fighter.Monster->Position() - m_Hero->Position(), {0, 1, 0});
        // `nearest` shrinks with each find: monsters at 5 and 3 metres give the one at 3. With
        // nobody within 6 the result is the zero vector, and `Strike` keeps the hero's facing.
        if (Length(way) < nearest) nearest = Length(way), aim = way;
    }
    return aim;
}

void ArenaDriver::Strike(std::size_t blow) {
    if (!m_Hero || m_Hero->HasAnyTag(ActorTag::SilenceAbility)) return;
    if (m_Hero->SkillDirector().CurrentStage() != SkillStage::Invalid) return;
    if (const Vector3 aim = Aim(); Length(aim) > 0) m_Hero->SetForward(aim);
    // Its routine may still be waiting. It knows its skill by the id alone, so it would take the
    // same skill begun anew for its own and strike as well.
    Engine::StopRoutine(m_Blow);  // one that was broken off
    m_Blow = Engine::StartRoutine(*this, Blows[blow].Perform(m_Hero.Get()));
}

// It runs to the hero, and strikes as soon as it can.
void ArenaDriver::Drive(Fighter& fighter) {
    MonsterActor& monster = *fighter.Monster;
    // Any state but locomotion counts as busy, so a monster also stands still while its `Born`
    // animation plays.
    const bool busy = monster.Animator().Animator().State().Name != State::Locomotion ||
                      monster.SkillDirector().CurrentStage() != SkillStage::Invalid;
    const Vector3 toHero = Engine::ProjectOnPlane(m_Hero->Position() - monster.Position(), {0, 1, 0});
    const bool there = Length(toHero) < fighter.Kind->Reach;
    const bool stays = busy || there || !m_Hero->CanMakeDamage();
    auto& agent = *monster.Object().Get<Engine::NavAgent>();
    if (agent.Stopped != stays) monster.Stop(stays);
    if (!stays) agent.SetDestination(m_Hero->Position());
    monster.SetMoveAnimationSpeed(stays ? 0 : 1);
    if (busy || !there || !m_Hero->CanMakeDamage()) return;
    // Turns by at most 360 degrees a second, which is 6 in a frame of 1/60 s. The attack doesn't
    // wait for the turn to finish.
    monster.SetRotation(
        Engine::RotateTowards(monster.Rotation(), Engine::LookRotation(toHero), 360 * Engine::Time::Delta()));
    if (Engine::Time::Now() < fighter.Ready) return;
    // Counted from the beginning of the attack: with an interval of 3 seconds, one begun at 12
    // allows the next from 15.
    fighter.Ready = Engine::Time::Now() + fighter.Kind->Interval;
    Engine::StopRoutine(fighter.Attack);
    fighter.Attack = Engine::StartRoutine(*this, fighter.Kind->Attack.Perform(&monster));
}

void ArenaDriver::ShowHealth() {
    const float now = m_Hero->Attribute().GetValue(AttributeType::CurrentHealth);
    const float most = m_Hero->Attribute().GetValue(AttributeType::MaxHealth);
    Health->SetValue(now / most);
    HealthText->Content = fmt::format("{} / {}", now, most);
}

}  // namespace Ashvane
