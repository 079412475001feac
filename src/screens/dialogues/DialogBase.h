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

// A screen that shows the sentences of a drama one after the other. As a panel it locks the player's control, as a tip
// it doesn't. After the last sentence it stays until it is hidden.
class DialogBase : public IDialog {
public:
    static constexpr float PrintSpeed = 24;  // UTF-16 characters per second

    using IDialog::IDialog;
    ~DialogBase() override { StopPrinting(); }  // the task uses this object

    void PlaySentence(int sentenceId, const Engine::Listener<>& onPrintOver) override;
    bool HasBegun() const override { return m_HasBegun; }

protected:
    void OnShow() override;
    void OnHide() override;

    virtual bool IsVoiceCutOff() const { return true; }  // true: hiding the screen stops the voice
    virtual void OnSentenceUpdated() {}                  // `Sentence` has changed
    // Prints the sentence; calls `OnSentencePrintOver` or waits for a tap.
    virtual Engine::Routine PrintDialogText(std::string content) = 0;
    void OnSentencePrintOver();  // goes on to the next sentence, or ends
    void End();                  // ends the drama, even if sentences are left

    // Valid after the first `PlaySentence`.
    const Tables::DramaSentence& Sentence() const { return *m_CurPrintSentence; }
    void StartPrinting();  // prints the sentence from its beginning
    void StopPrinting();
    void TellMissing(std::string_view what) const;  // logs a reference of the sentence that doesn't exist

private:
    void SetSentence(const Tables::DramaSentence& sentence);
    void StartVoice();
    void StopDialogAudio();
    void KeepVoice(AudioElement& element);

    const Tables::DramaSentence* m_CurPrintSentence = nullptr;
    bool m_HasBegun = false;
    Engine::Listener<> m_OnPrintOver;
    std::shared_ptr<Task> m_PrintTask;
    Engine::Lease<AudioElement> m_AudioElement;  // the latest voice
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
