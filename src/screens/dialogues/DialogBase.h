#pragma once

#include <memory>
#include <string>

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "data/rows/DramaSentence.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "levels/IDialog.h"
#include "sounds/Fwd.h"

namespace Ashvane {

// A screen on which somebody speaks, one sentence after the other. As a panel it takes the player's control, as a tip
// it doesn't. When everything is said it stays until somebody hides it.
class DialogBase : public IDialog {
public:
    static constexpr float PrintSpeed = 24;  // 16-bit characters a second

    using IDialog::IDialog;
    ~DialogBase() override { StopPrinting(); }  // which works on this

    void PlaySentence(int sentenceId, const Engine::Listener<>& onPrintOver) override;
    bool HasBegun() const override { return m_HasBegun; }

protected:
    void OnShow() override;
    void OnHide() override;

    virtual bool IsVoiceCutOff() const { return true; }                // when it is hidden
    virtual void OnSentenceUpdated() {}                                // another one is said from now on
    virtual Engine::Routine PrintDialogText(std::string content) = 0;  // ends, or goes on to the next sentence
    void OnSentencePrintOver();                                        // goes on to the next one, or ends
    void End();                                                        // calls back, whatever is left to say

    const Tables::DramaSentence& Sentence() const { return *m_CurPrintSentence; }  // since one was played
    void StartPrinting();                                                          // the sentence from its first word
    void StopPrinting();
    void TellMissing(std::string_view what) const;  // that the sentence names

private:
    void SetSentence(const Tables::DramaSentence& sentence);
    void StartVoice();
    void StopDialogAudio();
    void KeepVoice(AudioElement& element);

    const Tables::DramaSentence* m_CurPrintSentence = nullptr;
    bool m_HasBegun = false;
    Engine::Listener<> m_OnPrintOver;
    std::shared_ptr<Task> m_PrintTask;
    Engine::Lease<AudioElement> m_AudioElement;  // the voice that began last
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
