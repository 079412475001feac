/*
 * Sets a monster up from its data row, lets it move on the navigation mesh and hands control to a
 * behaviour tree. `OnWake` fetches the components, `Initialize` reads the row, and `Born` fills
 * the life and loads the tree, which `OnTreeLoaded` starts if the monster is still alive. From
 * then on hits and deaths reach the tree as named events. `OnFrame` separately watches for the
 * moment at which the monster's appearance may trigger a drama.
 */
#include "actors/MonsterActor.h"

#include "abilities/SkillDirector.h"
#include "actors/DescribeActors.h"
#include "actors/GameEvents.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/NavMeshDefine.h"
#include "core/helpers/PositionConvertUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/base/Text.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/data/Kinds.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavRay.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/SceneObject.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "ui/PositionNotifier.h"
#include "ui/PositionNotifyManager.h"

DESCRIBE(Ashvane::MonsterActor, (Ashvane::Actor));

namespace Ashvane {

CONTENT_KIND(Engine::Component, MonsterActor);

namespace {

constexpr float RotationSpeed = 3600;                                  // degrees per second
constexpr Engine::Color EliteOutline{1, 235 / 255.0f, 4 / 255.0f, 1};  // while the shield holds

}  // namespace

const Tables::Monster MonsterActor::Unknown;

void MonsterActor::OnWake() {
    Actor::OnWake();
    m_NavMeshAgent = Object().Get<Engine::NavAgent>();
    m_BehaviourTreeOwner = Object().Get<Engine::TreeOwner>();
}

void MonsterActor::OnStart() { Object().Add<PositionNotifier>().SetData(NotifyObjectType::Monster, GetTransform()); }

void MonsterActor::Initialize(int id, bool needHangout, bool elite) {
    NeedHangout = needHangout;
    ID = id;
    m_Elite = elite;
    OnHurtBegin += Engine::Bind<&MonsterActor::OnGethitStart>(*this);
    OnHurtEnd += Engine::Bind<&MonsterActor::OnGethitEnd>(*this);
    const Tables::Monster* const row = Table().MonsterByID.Find(id);
    // With an unknown id `m_MonsterConfig` keeps pointing to `Unknown`, so the getters still have
    // a row to read, but the setup below is skipped.
    if (row == nullptr) return;
    m_MonsterConfig = row;

    const float speed = m_MonsterConfig->Speed;
    // The row's one number serves as speed and as acceleration: 4 gives 4 metres per second and 4
    // metres per second squared.
    Locomotion().Initialize(Attribute(), RotationSpeed, speed, speed);
    Attribute().InitializeValue(AttributeType::MaxHealth, float(m_MonsterConfig->NormalHP));
    for (const int skill : m_MonsterConfig->Skills) SkillDirector().Acquire(skill);
    if (IsBoss()) {
        EventDispatcher<GameEvent::BossBloodActiveEvent>::Invoke({true, std::string(m_MonsterConfig->Name)});
    }
    // The agent gets the same filter as the monster's own queries, so that both agree on where the
    // monster can go.
    const Engine::NavFilter filter = NavMeshQueryFilter();
    m_NavMeshAgent->AgentType = filter.AgentType;
    m_NavMeshAgent->AreaMask = filter.AreaMask;
    m_NavMeshAgent->Speed = speed;
}

// Navigation has one agent type for each radius. The type's name is the radius.
Engine::NavFilter MonsterActor::NavMeshQueryFilter() const {
    int areas = NavMeshDefine::Jump().Mask | NavMeshDefine::Trap().Mask | NavMeshDefine::Walkable().Mask;
    // Area masks are bit sets, so flying adds an area to the common three and takes none away.
    if (m_MonsterConfig->CanFly) areas |= NavMeshDefine::CanFly().Mask;
    return {NavMeshDefine::GetAgentType(Engine::Format("{0}", Radius())), areas};
}

void MonsterActor::Stop(bool stop) {
    // Replaces the old destination, so that the monster doesn't head for it when it is released
    // again.
    if (stop) m_NavMeshAgent->SetDestination(Position());
    m_NavMeshAgent->Stopped = stop;
    m_NavMeshAgent->Speed = stop ? 0 : m_MonsterConfig->Speed;
}

void MonsterActor::ForceEnterBattle() const {
    // A copy, because the call ends the task that owns the function.
    const std::function<void()> enter = ForceEnterBattleEvent;
    // A monster may have no handler, and calling an empty `std::function` would throw.
    if (enter) enter();
}

void MonsterActor::SetSolid(bool solid) {
    CharacterController().SetEnabled(solid);
    m_NavMeshAgent->SetEnabled(solid);
}

void MonsterActor::TranslatePosition(Engine::Vector3 delta) {
    // `SetSolid(false)` disables the agent of a dying monster, whose movements then go through the
    // base class.
    m_NavMeshAgent->Enabled() ? m_NavMeshAgent->Move(delta) : Actor::TranslatePosition(delta);
}

void MonsterActor::Clear() {
    Actor::Clear();
    m_BehaviourTreeOwner->Stop(true);
}

Actor::Birth MonsterActor::Born(Engine::Vector3 position, std::optional<float>, bool, bool) {
    Object().SetActive(true);
    BeginLife();
    // Undoes the `SetSolid(false)` of an earlier death.
    SetSolid(true);
    SetPosition(position);
    FillLife();
    if (m_Elite) {
        m_ShieldHp = float(m_MonsterConfig->EliteShield);
        SetOutline(EliteOutline);
        // Requests the bar at birth, to show the full shield. A monster that is neither elite nor
        // boss gets its bar with the first damage or healing.
        UpdateBlood();
    }
    // Not before `FillLife`, which would count as healing.
    Attribute().OnAttributeChange += Engine::Bind<&MonsterActor::OnAttributeChanged>(*this);
    OnBornBegin.Invoke();
    // The old handle is released after the new load has been requested. If both births use the
    // same tree, a handle to it is held throughout.
    const Birth before = m_Logic;
    m_Logic = AddressableUtility::LoadObject(m_MonsterConfig->Logic, Engine::Bind<&MonsterActor::OnTreeLoaded>(*this));
    AddressableUtility::Release(before);
    return m_Logic;
}

void MonsterActor::OnTreeLoaded(Engine::TreeAsset* tree) {
    if (tree == nullptr) return;
    // The monster may die while the tree is loading. Then the tree isn't started and its handle is
    // given back.
    if (!IsAlive()) return AddressableUtility::Release(m_Logic);
    m_BehaviourTreeOwner->SetTree(tree);
    m_BehaviourTreeOwner->Repeat = false;
    m_BehaviourTreeOwner->Start();
}

void MonsterActor::SendTreeEvent(std::string_view name) const {
    // A hit or death can come before the tree has been set. Its event is dropped then, not kept
    // for later.
    if (m_BehaviourTreeOwner->Tree() != nullptr) m_BehaviourTreeOwner->SendEvent(name);
}

// The first monster of a kind that appears on the screen in a room may trigger a drama. It waits for the end of one
// that is playing.
void MonsterActor::OnFrame() {
    GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr || room->LevelData->LevelType == Tables::LevelType::Boss) return;
    if (room->MonsterDramaRemainTime < 1 || room->NoDramaMonsters.contains(ID)) return;
    // Returns without marking the kind, so that the monster tries again in a later frame.
    if (DramaPlayer::IsPlaying() || !IsOnScreen()) return;
    if (DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::MonsterID, ID)) room->MonsterDramaRemainTime--;
    // Marked even if no drama was triggered, so that each kind is tried once in a room. With a
    // remaining count of 1, a drama for id 7 lowers it to 0, and from then on the test above turns
    // away the other kinds too.
    room->NoDramaMonsters.insert(ID);
}

bool MonsterActor::IsOnScreen() const {
    const PositionNotifyManager* const signs = PositionNotifyManager::Instance();
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    // Without the signs or the camera the monster counts as off the screen, so `OnFrame` asks
    // again later.
    if (signs == nullptr || camera == nullptr) return false;
    return signs->IsInScreenRect(PositionConvertUtility::WorldToScreenPointProjected(*camera, Position()));
}

}  // namespace Ashvane
