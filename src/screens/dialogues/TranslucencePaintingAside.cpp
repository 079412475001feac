/*
 * Prints a sentence in the bubble letter by letter, holds it for a least time and goes on to the
 * next. The base class decides when printing starts, and after an interruption the routine begins
 * anew with a fresh start time. While shown, the screen listens for the start of a battle, which
 * ends the whole drama, not just the sentence.
 */
#include <algorithm>

#include "core/events/EventDispatcher.h"
#include "core/time/TimeDefine.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "levels/GameEvents.h"
#include "screens/dialogues/BubbleDialog.h"

namespace Ashvane {

// The hero speaks, shown with a picture; the text appears letter by letter. Since it covers much of the room, it ends
// when a fight begins.
class TranslucencePaintingAside : public BubbleDialog {
public:
    using BubbleDialog::BubbleDialog;

protected:
    void OnShow() override {
        EventDispatcher<GameEvent::EncounterBattleBegin>::AddListener(
            Engine::Bind<&TranslucencePaintingAside::OnEncounterBattleBegin>(*this));
        BubbleDialog::OnShow();
    }
    void OnHide() override {
        EventDispatcher<GameEvent::EncounterBattleBegin>::RemoveListener(
            Engine::Bind<&TranslucencePaintingAside::OnEncounterBattleBegin>(*this));
        BubbleDialog::OnHide();
    }

    Engine::Routine PrintDialogText(std::string content) override {
        constexpr float LeastLength = 5.25f, Margin = 75;
        const float began = Engine::Time::Now();
        const int letters = Engine::Utf16::Length(content);
        // The count comes from the time since the start, not from the number of frames, so a slow
        // frame is caught up. At 24 characters per second, 13 are shown after half a second: 1 +
        // 12.
        for (int shown = 1;; shown = 1 + int((Engine::Time::Now() - began) * PrintSpeed)) {
            SetWords(content, shown, Margin);
            if (shown >= letters) break;
            co_yield Engine::Wait::Frame();
        }
        // Waits out the rest of the sentence's time, measured from its start. 48 letters need 2
        // seconds, so the least length of 5.25 applies; 240 letters need 10, and hardly any wait
        // is left.
        const float left = began + std::max(float(letters) / PrintSpeed, LeastLength) - Engine::Time::Now();
        if (left > 0) co_yield TimeDefine::GetSeconds(left);
        OnSentencePrintOver();
    }

private:
    void OnEncounterBattleBegin(const GameEvent::EncounterBattleBegin&) { End(); }
};

SCREEN(TranslucencePaintingAside, TranslucencePaintingAside);

}  // namespace Ashvane
