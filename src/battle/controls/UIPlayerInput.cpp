/*
 * Connects the controls on the screen to the hero's input and to the objects that the hero can
 * use. Events switch between the stage for the fight and the one for an object; `m_CurrentStage`
 * and `m_LastStage` remember one step, so that the change can be undone. The godlike button is
 * shown apart from the stages and follows the skills of the present hero. `OnWake` makes the
 * connections that don't need a hero, and `OnStart` adds those that do.
 */
#include "battle/controls/UIPlayerInput.h"

#include "abilities/GodlikeDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerInput.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "levels/objects/InteractiveObjectSystem.h"

DESCRIBE(Ashvane::UIPlayerInput::InteractiveIconDic, (), Common, ActiveDoor, Npc);
DESCRIBE(Ashvane::UIPlayerInput, (), Joystick, Dash, NormalAttack, SpecialAttack, GodLike, Interactive,
         ExtraInteractive, IconDic);

namespace Ashvane {

CONTENT_KIND(Engine::Component, UIPlayerInput);

using Engine::Bind;

namespace {

// Takes the first text below the button, or null if it has none, so the callers' fields have to be
// checked before use.
Engine::Text* Caption(const Engine::Ref<Engine::Button>& button) {
    const auto texts = button->Object().Below<Engine::Text>(true);
    return texts.empty() ? nullptr : texts.front();
}

}  // namespace

void UIPlayerInput::OnWake() {
    m_InteractiveTipsText = Caption(Interactive);
    m_ExtraInteractiveTipsText = Caption(ExtraInteractive);
    // `ShowStage` uses the number of the stage as the index, so the order has to match
    // `InputStage`. The empty entry makes the call do nothing.
    m_UIStages = {nullptr, Object().Child("BattleStage"), Object().Child("InteractiveStage")};
    // With the fight as the first stage, the first change to an object already has a stage to
    // return to.
    if (m_CurrentStage == Stage::None) m_CurrentStage = Stage::Battle;
    Connect();
    EventDispatcher<GameEvent::InputStageChanged>::AddListener(Bind<&UIPlayerInput::OnStageChanged>(*this));
    EventDispatcher<GameEvent::RecoverInputStage>::AddListener(Bind<&UIPlayerInput::RecoverToLastStage>(*this));
}

// These listeners are never removed: a control that is touched while it gets hidden reports its release only then.
void UIPlayerInput::Connect() {
    LocalPlayerInput& input = SystemController::LocalPlayerSystem->Input();
    Joystick->OnDirectionChanged.Add(Bind<&LocalPlayerInput::SetDirection>(input));
    Dash->OnButtonClick.Add(Bind<&LocalPlayerInput::Dash>(input));
    NormalAttack->OnButtonClick.Add(Bind<&LocalPlayerInput::NormalAttack>(input));
    SpecialAttack->OnButtonClick.Add(Bind<&LocalPlayerInput::SpecialAttack>(input));
    GodLike->OnButtonClick.Add(Bind<&LocalPlayerInput::Godlike>(input));
    InteractiveObjectSystem& objects = *SystemController::InteractiveObjectSystem;
    Interactive->Clicked.Add(Bind<&InteractiveObjectSystem::HandleInteractive>(objects));
    ExtraInteractive->Clicked.Add(Bind<&InteractiveObjectSystem::HandleExtraInteractive>(objects));
}

void UIPlayerInput::OnStart() {
    LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
    player.RoleChangedEvent.Add(Bind<&UIPlayerInput::OnRoleChanged>(*this));
    // A hero who comes later is handled by the event. One who is there already is handled below,
    // as the listener was added too late for that change.
    if (player.GetPlayerRole() == nullptr) return;
    OnRoleChanged(player.NowRoleId());
    OnEnable();  // the hero may have acquired godlike skills since `OnEnable`
}

// The acquire and deprive events belong to the hero's own director, so they are bound anew for
// each role. A hero has to exist by now.
void UIPlayerInput::OnRoleChanged(int) {
    GodlikeDirector& godlike = Hero()->Godlike();
    godlike.OnGodlikeAcquire += Bind<&UIPlayerInput::ShowGodLike>(*this);
    godlike.OnGodlikeDeprive += Bind<&UIPlayerInput::HideGodLike>(*this);
}

void UIPlayerInput::OnEnable() {
    const PlayerActor* const hero = Hero();
    // Without a hero the button keeps its state until `OnStart` runs this again.
    if (hero != nullptr) GodLike->Object().SetActive(hero->Godlike().HasAcquired());
}

void UIPlayerInput::OnStageChanged(const GameEvent::InputStageChanged& event) {
    // A repeated stage must not get further, or it would also become the last stage and leave
    // nothing to return to.
    if (event.Stage == m_CurrentStage) return;
    // The fight's controls aren't hidden here, as the object's lie over them. From Battle to
    // Interactive both are shown, and `m_LastStage` is Battle.
    if (m_CurrentStage == Stage::Interactive) ShowStage(Stage::Interactive, false);
    m_LastStage = std::exchange(m_CurrentStage, event.Stage);
    if (event.Stage == Stage::Interactive) ShowObject(event);
    ShowStage(event.Stage, true);
}

void UIPlayerInput::ShowObject(const GameEvent::InputStageChanged& event) {
    // Indexed by the number of the interactive type, so the order has to match that enum.
    const Engine::Ref<Engine::Sprite> icons[] = {IconDic.Common, IconDic.ActiveDoor, IconDic.Npc};
    if (auto* const image = Interactive->Object().Get<Engine::Image>()) {
        image->Picture = icons[std::size_t(event.InteractiveType)];
        // Has to follow the change of picture, since the size comes from the new one.
        image->SetNativeSize();
    }
    if (m_InteractiveTipsText) m_InteractiveTipsText->Content = event.Tips[0];
    if (m_ExtraInteractiveTipsText) m_ExtraInteractiveTipsText->Content = event.Tips[1];
    ExtraInteractive->Object().SetActive(event.HasExtraEvent);
}

void UIPlayerInput::RecoverToLastStage(const GameEvent::RecoverInputStage&) {
    // After a return both stages are equal, so a second request in a row does nothing.
    if (m_LastStage == m_CurrentStage || m_LastStage == Stage::None) return;
    ShowStage(m_CurrentStage, false);
    m_CurrentStage = m_LastStage;
    ShowStage(m_CurrentStage, true);
}

void UIPlayerInput::ShowStage(Stage stage, bool shown) {
    if (const auto& root = m_UIStages[std::size_t(stage)]) root->SetActive(shown);
}

}  // namespace Ashvane
