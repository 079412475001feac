#include <fmt/format.h>

#include "data/DataTableSystem.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/RowPicture.h"
#include "screens/dialogues/DialogBase.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {

// A dialogue with a large picture of the speaker, during which the player can't act. The first tap prints the text
// faster, the second one shows all of it, the third one goes on.
class PaintingDialog : public DialogBase {
public:
    PaintingDialog(ViewFactory::ViewId viewId, Engine::SceneObject& root)
        : DialogBase(viewId, root),
          m_ImageRolePainting(Find<Engine::Image>("Content/Image_RolePainting")),
          m_ImageNextArrow(Find<Engine::Image>("Content/Image_NextArrow")),
          m_TextRoleName(Find<Engine::Text>("Content/Dialog/RoleInfo/Text_Name")),
          m_TextRoleTitle(Find<Engine::Text>("Content/Dialog/RoleInfo/Text_Title")),
          m_TextDialogContent(Find<Engine::Text>("Content/Dialog/Text_DialogContent")) {
        Find<ClickableGraphic>("FullScreenClickable").OnClicked.Add(Engine::Bind<&PaintingDialog::OnClicked>(*this));
        m_TextDialogContent.Content.clear();
    }

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    // Panels that interrupt the dialogue return to it. Panels after its end return to the panel before it.
    ViewFactory::ViewId WayBack() const override {
        return Root.Active() ? ViewId : LastView.value_or(ViewFactory::ViewId::GameMain);
    }

protected:
    void OnHide() override {
        DialogBase::OnHide();
        ClearWords();
    }

    void OnSentenceUpdated() override {
        ClearWords();  // they belong to another speaker
        ShowNextArrow(false);
        const Tables::Table& table = Table();
        const Tables::DramaSentence& sentence = Sentence();
        if (const Tables::Role* const role = table.RoleByID.Find(sentence.ActorID)) {
            m_TextRoleName.Content = role->Name;
        } else if (const Tables::Flagstone* const god = table.FlagstoneByID.Find(sentence.ActorID)) {
            m_TextRoleName.Content = god->GodName;
            m_TextRoleTitle.Content = god->GodTitle;
        } else {
            TellMissing(fmt::format("speaker {}", sentence.ActorID));
        }
        if (!sentence.Tachie.empty()) LoadPainting(sentence);
    }

    Engine::Routine PrintDialogText(std::string content) override {
        constexpr float FastPrintSpeed = 60;
        m_IsSpeedAlreadyUp = false;
        ShowNextArrow(false);
        for (float shown = 1; m_TextDialogContent.Content != content;) {
            Show(content, int(shown));
            co_yield Engine::Wait::Frame();
            shown += (m_IsSpeedAlreadyUp ? FastPrintSpeed : PrintSpeed) * Engine::Time::Delta();
        }
        ShowNextArrow(true);
    }

private:
    void ClearWords() {
        m_TextDialogContent.Content.clear();
        m_TextDialogContent.ToCome.clear();
    }
    void LoadPainting(const Tables::DramaSentence& sentence) {
        const Engine::Sprite* const shown = m_ImageRolePainting.Picture.Get();
        if (shown != nullptr && shown->Address == sentence.Tachie) {  // the speaker hasn't changed
            m_Painting.Cancel();
            return ShowPainting();
        }
        m_ImageRolePainting.Object().SetActive(false);
        m_Painting.Load(m_ImageRolePainting, sentence.Tachie, fmt::format("DramaSentence {}", sentence.ID),
                        Engine::Bind<&PaintingDialog::ShowPainting>(*this));
    }
    void ShowPainting() {
        m_ImageRolePainting.SetNativeSize();
        m_ImageRolePainting.Object().SetActive(true);
    }
    // `ToCome` keeps room for the rest, so that words don't jump to the next line.
    void Show(const std::string& sentence, int letters) {
        m_TextDialogContent.Content = Engine::Utf16::First(sentence, letters);
        m_TextDialogContent.ToCome = sentence.substr(m_TextDialogContent.Content.size());
    }
    void ShowNextArrow(bool shown) { m_ImageNextArrow.Object().SetActive(shown && Sentence().NextID != -1); }

    void OnClicked() {
        if (m_TextDialogContent.Content == Sentence().Text) {
            ShowNextArrow(false);
            OnSentencePrintOver();
        } else if (m_IsSpeedAlreadyUp) {
            StopPrinting();
            m_TextDialogContent.Content = Sentence().Text;
            m_TextDialogContent.ToCome.clear();
            ShowNextArrow(true);
        } else {
            m_IsSpeedAlreadyUp = true;
        }
    }

    Engine::Image &m_ImageRolePainting, &m_ImageNextArrow;
    Engine::Text &m_TextRoleName, &m_TextRoleTitle, &m_TextDialogContent;
    RowPicture m_Painting;
    bool m_IsSpeedAlreadyUp = false;  // set by a tap, until the sentence is complete
};

SCREEN(PaintingDialog, PaintingDialog);

}  // namespace Ashvane
