/*
 * Runs the fight as routines that wait on the game's systems. `OnStart` asks for the hero, then
 * `OnHeroArrived` hooks up his two death events and starts `Fight`, which loops over the waves
 * with a scan after each. A revival leaves that loop running, while a real death stops it, and
 * `BearHero` starts it anew from the first wave. `m_Fight` holds the loop that runs, so it must be
 * stopped before another is started.
 */
#include "samples/arena/Arena.h"

#include "actors/AnimatorDirector.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/MusicSystem.h"
#include "battle/ScanSystem.h"
#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/scene/References.h"
#include "engine/scene/StartRoutine.h"
#include "levels/GameEvents.h"
#include "levels/GameLevelSystem.h"
#include "samples/arena/ArenaOrder.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::Arena::Foe, (), Monster, Count, Elite, Strolls);
DESCRIBE(Ashvane::Arena, (), Role, Waves, Distance, View);

namespace Ashvane {

CONTENT_KIND(Engine::Component, Arena);

using Engine::Bind;
using Engine::Vector3;
using Engine::Wait;

namespace {

constexpr float HeroYaw = 225;  // degrees; the hero faces the camera
constexpr float Pause = 1;      // seconds between an event and its consequence

}  // namespace

void Arena::OnStart() {
    SystemController::GameLevelSystem->CurChapterID = 1;
    SystemController::CameraSystem->SetConfiner(View.Get());
    SystemController::MusicSystem->SwitchMode(MusicMode::Battle);
    const ArenaOrder& order = ArenaOrder::Taken();
    if (order.Hero != 0) Role = order.Hero;
    // Leaves a single empty wave, which the next line fills through `Waves[0]`. An order for three
    // monsters gives one wave of three foes with the defaults of `Foe`.
    if (!order.Monsters.empty()) Waves = {{}};
    for (const int monster : order.Monsters) Waves[0].push_back({.Monster = monster});
    SystemController::LocalPlayerSystem->SetNowRole(Role, {}, false, HeroYaw, Bind<&Arena::OnHeroArrived>(*this));
}

void Arena::OnFrame() {
    if (auto* const hero = Hero()) ArenaOrder::Taken().RenewBuffs(*hero);
}

void Arena::OnDestroy() { SystemController::MonsterSpawnSystem->ClearAllMonster(); }

void Arena::OnHeroArrived() {
    LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    PlayerActor& hero = *player.GetPlayerRole();
    hero.OnDeadAnimationEnd += Bind<&Arena::OnHeroFallen>(*this);
    // This listener of `LocalPlayerSystem` returns to the hub, which the arena doesn't have.
    hero.OnRealDead -= Bind<&LocalPlayerSystem::OnLocalPlayerDeadEnd>(player);
    hero.OnRealDead += Bind<&Arena::OnHeroDead>(*this);
    ArenaOrder::Taken().GrantWishes(hero);
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
    m_Fight = Engine::StartRoutine(*this, Fight());
}

// Accepts the offer to revive the hero.
void Arena::OnHeroFallen(Actor& hero) {
    if (hero.Attribute().GetValue(AttributeType::LeftReliveCount) > 0) Engine::StartRoutine(*this, RaiseHero());
}

// `m_Fight` keeps running, so the hero comes back into the same wave. One life is spent: a count
// of 2 becomes 1, and at 0 `OnHeroFallen` no longer starts this.
Engine::Routine Arena::RaiseHero() {
    co_yield Wait::Seconds(Pause);
    PlayerActor& hero = *Hero();
    hero.Attribute().SetValue(AttributeType::LeftReliveCount,
                              hero.Attribute().GetValue(AttributeType::LeftReliveCount) - 1);
    hero.Relive();
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    // Another panel may have come up during the pause, and going back would then close the wrong
    // one.
    if (panel != nullptr && panel->ViewId == ViewFactory::ViewId::Relive) SystemController::ViewSystem->BackPrePanel();
}

void Arena::OnHeroDead(Actor&) {
    Engine::StopRoutine(m_Fight);
    Engine::StartRoutine(*this, BearHero());
}

Engine::Routine Arena::BearHero() {
    // The stopped `Fight` can no longer send the end event for a battle that it has begun.
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    co_yield Wait::Seconds(Pause);
    PlayerActor& hero = *Hero();
    hero.ReInitialize();
    ArenaOrder::Taken().GrantWishes(hero);
    hero.Born({}, HeroYaw);
    m_Fight = Engine::StartRoutine(*this, Fight());
}

// Needs at least one wave, since the index is taken modulo `Waves.size()`. With three waves it
// runs 0, 1, 2, 0.
Engine::Routine Arena::Fight() {
    const MonsterSpawnSystem& monsters = *SystemController::MonsterSpawnSystem;
    for (std::size_t wave = 0;; wave = (wave + 1) % Waves.size()) {
        co_yield Wait::Seconds(Pause);
        EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
        SendWave(Waves[wave]);
        while (monsters.ExpectMonsterCount() > 0) co_yield Wait::Frame();
        EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});

        co_yield Wait::Seconds(Pause);
        const Vector3 middle = Hero()->Position();
        // Cleared before the scan starts. Afterwards, this could wipe out an answer that came at
        // once, and the loop below would wait for ever.
        m_Scanned = false;
        SystemController::ScanSystem->StartScan(middle, Engine::BindClosure(*this, [this] { m_Scanned = true; }));
        while (!m_Scanned) co_yield Wait::Frame();
    }
}

// Places the monsters in a circle, facing its middle.
void Arena::SendWave(const std::vector<Foe>& wave) {
    // `count` sums up the foes' counts and `next` runs on across the entries, so that no two
    // monsters share an angle. Entries with counts 1 and 3 give 0, 90, 180 and 270 degrees.
    int count = 0, next = 0;
    for (const Foe& foe : wave) count += foe.Count;
    for (const Foe& foe : wave) {
        for (int i = 0; i < foe.Count; i++) {
            const float angle = 360 * float(next++) / float(count);
            const Vector3 place = Engine::AngleAxis(angle, {0, 1, 0}) * Vector3{0, 0, Distance};
            SystemController::MonsterSpawnSystem->SpawnMonster(foe.Monster, place, Engine::LookRotation(-place),
                                                               foe.Strolls, foe.Elite, Bind<&Arena::Greet>(*this));
        }
    }
}

void Arena::Greet(MonsterActor& monster) {
    if (monster.IsBoss()) Engine::StartRoutine(*this, WakeBoss(&monster));
}

// A boss waits for the event "BossBorn", and fights once its entrance has been played and "BossAction" is sent.
Engine::Routine Arena::WakeBoss(Engine::Ref<MonsterActor> boss) {
    // The boss can vanish during a wait, so the reference is tested after each one, and before
    // `enters`, which dereferences it.
    co_yield Wait::Seconds(Pause);
    if (!boss) co_return;
    boss->GetBehaviorTree().SendEvent("BossBorn");
    const int entrance = Engine::NameHash("Enter");
    const auto enters = [&] { return boss->Animator().Animator().State().Name == entrance; };
    // The state may change only some frames after the event, so the first loop waits for the
    // entrance to begin and the second for its end. With the second alone, the boss could act
    // before his entrance.
    do co_yield Wait::Frame();
    while (boss && !enters());
    while (boss && enters()) co_yield Wait::Frame();
    if (boss) boss->GetBehaviorTree().SendEvent("BossAction");
}

}  // namespace Ashvane
