#include "levels/DramaPlayer.h"

#include <fmt/format.h>

#include <optional>
#include <utility>

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Enums.h"
#include "levels/IDialog.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

using Tables::DramaActType;
using ViewId = ViewFactory::ViewId;

constexpr int NoDrama = -1;

}  // namespace

// The drama that is playing.
struct PlayingDrama {
    int ID = NoDrama;
    int SentenceID = 0;  // the first sentence
    Engine::Listener<> OnEnd;
    bool IsNeedBackPreView = false;
    Engine::Ref<IDialog> Dialog;  // none until the screen is loaded
};

struct DramaStage : Engine::Tracked {
    std::optional<PlayingDrama> Playing;
    int Order = 0;  // counts the dramas
};

namespace {

std::optional<ViewId> ScreenOf(DramaActType type) {
    switch (type) {
        case DramaActType::Monologue:
            return ViewId::Monologue;
        case DramaActType::PaintingDialog:
            return ViewId::PaintingDialog;
        case DramaActType::TranslucencePaintingAside:
            return ViewId::TranslucencePaintingAside;
        default:
            return {};
    }
}

void Close(const PlayingDrama& drama) {
    if (!drama.Dialog) return;
    ViewSystem& views = *SystemController::ViewSystem;
    const bool isOnTop = views.NowPanel() == drama.Dialog.Get();
    if (drama.IsNeedBackPreView && isOnTop && drama.Dialog->LastView) return views.BackPrePanel();
    views.Hide(*drama.Dialog);
}

void End(bool isSaid) {
    const std::optional<PlayingDrama> ended = std::exchange(Engine::PerWorld<DramaStage>().Playing, {});
    if (!ended) return;
    if (isSaid) SystemController::GameDataHandleSystem->Drama.OnDramaPlayOver(ended->ID, ended->SentenceID);
    Close(*ended);
    ended->OnEnd();
}

void OnDramaEnd() { End(true); }

void EndEarly() {
    const std::optional<PlayingDrama>& playing = Engine::PerWorld<DramaStage>().Playing;
    if (playing) End(playing->Dialog && playing->Dialog->HasBegun());
}

void SetPrintDialog(IDialog* dialog) {
    PlayingDrama& drama = *Engine::PerWorld<DramaStage>().Playing;
    if (dialog == nullptr) return End(false);
    drama.Dialog = dialog;
    dialog->PlaySentence(drama.SentenceID, Engine::Bind<&OnDramaEnd>());
}

void StartPlaySentence(DramaActType type, PlayingDrama drama) {
    EndEarly();
    DramaStage& stage = Engine::PerWorld<DramaStage>();
    stage.Playing = std::move(drama);
    const std::optional<ViewId> screen = ScreenOf(type);
    if (!screen) {
        Engine::Log::Write(Engine::LogLevel::Warning, fmt::format("DramaSentence {}: there is no screen for a {}",
                                                                  stage.Playing->SentenceID, Engine::EnumName(type)));
        return End(false);
    }
    const auto arrived = [&stage, order = ++stage.Order](IDialog* dialog) {
        if (stage.Playing && order == stage.Order) SetPrintDialog(dialog);
    };
    SystemController::ViewSystem->Get<IDialog>(*screen, Engine::BindClosure(stage, arrived));
}

}  // namespace

bool DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType triggerType, const Engine::Listener<>& callback,
                                  int subjectId, int flagstoneId, bool isNeedBackPreView) {
    DramaDataHandler& dramas = SystemController::GameDataHandleSystem->Drama;
    int id = dramas.GetCanTriggerDrama(triggerType, subjectId, flagstoneId);
    if (id != NoDrama && IsPlaying()) {
        EndEarly();  // before the choice, so that words that were just said aren't said again
        id = dramas.GetCanTriggerDrama(triggerType, subjectId, flagstoneId);
    }
    const Tables::DramaSentence* const sentence = id != NoDrama ? dramas.GetDramaSentence(id) : nullptr;
    if (sentence == nullptr) {
        callback();
        return false;
    }
    StartPlaySentence(
        Table().DramaByID.At(id).ActType,
        {.ID = id, .SentenceID = sentence->ID, .OnEnd = callback, .IsNeedBackPreView = isNeedBackPreView});
    return true;
}

void DramaPlayer::StartPlayDramaFromTimeLine(DramaActType dramaActType, int sentenceId,
                                             const Engine::Listener<>& callback) {
    if (Table().DramaSentenceByID.Find(sentenceId) == nullptr) return callback();
    StartPlaySentence(dramaActType, {.SentenceID = sentenceId, .OnEnd = callback});
}

bool DramaPlayer::IsPlaying() { return Engine::PerWorld<DramaStage>().Playing.has_value(); }

void DramaPlayer::OnRoomLeft() {
    const std::optional<PlayingDrama>& playing = Engine::PerWorld<DramaStage>().Playing;
    if (playing && !(playing->Dialog && playing->Dialog->GoesOnWithoutRoom())) EndEarly();
}

}  // namespace Ashvane
