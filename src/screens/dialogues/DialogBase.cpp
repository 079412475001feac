/*
 * Leads a drama from sentence to sentence. `PlaySentence` stores the first one and shows the
 * screen, whose `OnShow` starts the voice and the print task. The derived class's routine reports
 * back through `OnSentencePrintOver`, which starts the next sentence or calls the listener through
 * `End`. At most one print task is kept, and it is interrupted before another starts.
 */
#include "screens/dialogues/DialogBase.h"

#include <fmt/format.h>

#include <utility>

#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/DataTableSystem.h"
#include "engine/base/Log.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

constexpr int LastSentence = -1;

const Tables::DramaSentence* SentenceOf(int id) { return Table().DramaSentenceByID.Find(id); }

}  // namespace

void DialogBase::PlaySentence(int sentenceId, const Engine::Listener<>& onPrintOver) {
    const Tables::DramaSentence* const sentence = SentenceOf(sentenceId);
    // An unknown id changes nothing: a running drama goes on with its own listener.
    if (sentence == nullptr) return;
    m_OnPrintOver = onPrintOver;
    // Must be reset before `Show`, since `StartPrinting` sets it again as soon as the text really
    // starts.
    m_HasBegun = false;
    SetSentence(*sentence);
    SystemController::ViewSystem->Show(*this, true);
}

void DialogBase::OnShow() {
    StartPrinting();
    if (IsPanel()) m_Control.Hold();
}

void DialogBase::OnHide() {
    StopPrinting();
    m_Control.Release();
    if (IsVoiceCutOff()) StopDialogAudio();
}

void DialogBase::SetSentence(const Tables::DramaSentence& sentence) {
    m_CurPrintSentence = &sentence;
    OnSentenceUpdated();
}

void DialogBase::OnSentencePrintOver() {
    const int nextId = Sentence().NextID;
    if (const Tables::DramaSentence* const next = SentenceOf(nextId)) {
        SetSentence(*next);
        return StartPrinting();
    }
    // A broken reference is logged but still ends the drama, so that whoever waits for the
    // listener isn't left waiting.
    if (nextId != LastSentence) TellMissing(fmt::format("sentence {} to follow", nextId));
    End();
}

void DialogBase::End() {
    StopPrinting();
    // The member is emptied before the call, so the listener may start a new drama whose own
    // listener is then kept.
    std::exchange(m_OnPrintOver, {})();
}

// Stops the running text first, which would overwrite the new sentence.
void DialogBase::StartPrinting() {
    StopPrinting();
    StopDialogAudio();
    // The screen can be shown before it has been given a sentence.
    if (m_CurPrintSentence == nullptr) return;
    m_HasBegun = true;
    StartVoice();
    // The routine gets its own copy of the text, which lives on across its pauses.
    m_PrintTask = Task::Create(PrintDialogText(std::string(Sentence().Text)));
}

void DialogBase::StopPrinting() {
    if (m_PrintTask != nullptr) m_PrintTask->Interrupt();
    m_PrintTask = nullptr;
}

void DialogBase::StartVoice() {
    const std::string voice(Sentence().Voice);
    if (voice.empty()) return;
    if (!AddressableUtility::AddressableResourceExists(voice)) return TellMissing(fmt::format("voice \"{}\"", voice));
    SystemController::AudioSystem->Play2DSound(voice, Engine::Bind<&DialogBase::KeepVoice>(*this));
}

void DialogBase::KeepVoice(AudioElement& element) { m_AudioElement = &element; }

void DialogBase::StopDialogAudio() {
    if (m_AudioElement) m_AudioElement->Stop();
    m_AudioElement = nullptr;
}

void DialogBase::TellMissing(std::string_view what) const {
    Engine::Log::Write(Engine::LogLevel::Warning, fmt::format("DramaSentence {}: there is no {}", Sentence().ID, what));
}

}  // namespace Ashvane
