/*
 * Takes control from the player while the screen is shown and runs a timed routine that ends by
 * loading the initial level. `OnShow` holds the lock, fills in the count and starts the routine;
 * `OnHide` stops the routine and releases the lock. Both report to `BISystem`, so each begin event
 * gets its end event when the screen hides.
 */
#include <memory>

#include "battle/ControlLock.h"
#include "core/helpers/AnimatorUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/ArchiveSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/ui/Text.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Shown after a boss has died: the number of bosses killed so far. Then the hero returns to the hub, where
// GameLevelSystem hides this screen.
class BossKilledSentenceView : public ViewBase {
public:
    using ViewBase::ViewBase;

    ViewType ReturnType() const override { return ViewType::Tip; }

protected:
    void OnShow() override {
        constexpr int EnoughBosses = 10;
        SystemController::BISystem->SendGameEvent(GameEventType::FirstMissionCompleteAnimBegin);
        m_Control.Hold();
        // `GamePassedTime` serves as the number of bosses killed.
        const int killed = SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime;
        // Exactly one group is visible. With 10 killed it is still the uncompleted one, showing
        // "(10/10)"; from 11 on it is the completed one, which has no number.
        m_UncompletedGroup.SetActive(killed <= EnoughBosses);
        m_CompletedGroup.SetActive(killed > EnoughBosses);
        if (killed <= EnoughBosses) m_TextSentence.Content = Engine::Format("({0}/{1})", killed, EnoughBosses);
        m_TextPrintTask = Task::Create(ControlViewProgress(this, &m_ViewAnimator));
    }

    void OnHide() override {
        // The task doubles as the sign that the screen is shown. A second call, or one before
        // `OnShow`, must not release the lock or send the end event.
        if (m_TextPrintTask == nullptr) return;
        m_TextPrintTask->Interrupt();
        m_TextPrintTask = nullptr;
        m_TextSentence.Content.clear();
        m_Control.Release();
        SystemController::BISystem->SendGameEvent(GameEventType::FirstMissionCompleteAnimEnd);
    }

private:
    // Static and given `Ref`s, because the view may be gone by the time the waits are over; `view`
    // is therefore tested before its use.
    static Engine::Routine ControlViewProgress(Engine::Ref<BossKilledSentenceView> view,
                                               Engine::Ref<Engine::Animator> animator) {
        // Waits for the "FadeIn" animation first, so the 1.5 seconds count from when the text is
        // fully there.
        co_yield Engine::Wait::For(AnimatorUtility::WaitAnimPlayOver(animator, "FadeIn", 1));
        co_yield Engine::Wait::Seconds(1.5f);
        const bool leads = SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::LevelCompleted);
        // If the level load was refused, nobody else would hide the screen, and the player's
        // control would stay held.
        if (!leads && view) view->Hide();  // another change of rooms is running
    }

    Engine::Animator& m_ViewAnimator = Find<Engine::Animator>("");
    Engine::SceneObject& m_UncompletedGroup = FindObject("Uncompleted");
    Engine::SceneObject& m_CompletedGroup = FindObject("Completed");
    Engine::Text& m_TextSentence = Find<Engine::Text>("Uncompleted/TextNum");
    std::shared_ptr<Task> m_TextPrintTask;
    // Only held between `OnShow` and `OnHide`; creating the view takes nothing from the player.
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

SCREEN(BossKilledSentence, BossKilledSentenceView);

}  // namespace Ashvane
