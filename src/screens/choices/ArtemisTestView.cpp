/*
 * Lets the player pick one style from a list and confirm it, after which the archive records that
 * the choice was made. A tap on an item moves the mark and stores its index, and the first tap
 * makes the confirm button ready. ConfirmStyle reports the index, sets the flag and goes back to
 * the previous panel. The control lock is held from OnShow to OnHide.
 */
#include "battle/ControlLock.h"
#include "data/ArchiveSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/ui/Button.h"
#include "kit/bridge/BISystem.h"
#include "screens/choices/ArtemisStyleItemView.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// Asks once for the player's favourite style. Afterwards offers can be drawn anew for a video.
class ArtemisTestView : public ViewBase {
public:
    ArtemisTestView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
        : ViewBase(viewId, root),
          m_StyleItems(FindObject("SelectList").Below<ArtemisStyleItemView>(true)),
          m_BtnConfirm(Find<Engine::Button>("BtnConfirm")) {
        for (ArtemisStyleItemView* const item : m_StyleItems) {
            item->OnClicked.Add(Engine::Bind<&ArtemisTestView::OnStyleItemClick>(*this));
        }
        m_BtnConfirm.Clicked.Add(Engine::Bind<&ArtemisTestView::ConfirmStyle>(*this));
        m_BtnConfirm.IsReady = false;
    }

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

protected:
    void OnShow() override {
        SystemController::BISystem->SendGameEvent(GameEventType::FirstPaintingSelectOpen);
        m_Control.Hold();
    }
    void OnHide() override {
        SystemController::ViewSystem->HideMessageTip();
        m_Control.Release();
    }

private:
    // The index is a sibling index but is used for m_StyleItems, so the items must be listed in
    // sibling order with no other objects between them. The old item is unmarked before the index
    // is overwritten, since that index is the only record of it.
    void OnStyleItemClick(int index) {
        if (index == m_ChosenStyleIndex) return;
        if (m_ChosenStyleIndex != -1) m_StyleItems[std::size_t(m_ChosenStyleIndex)]->OnDeselect();
        m_ChosenStyleIndex = index;
        m_BtnConfirm.IsReady = true;
        m_StyleItems[std::size_t(index)]->OnSelect();
    }
    void ConfirmStyle() {
        // Checks for a choice itself, whatever the button's state, because the index is used
        // below.
        if (m_ChosenStyleIndex == -1)
            return SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::SelectFirst));
        // The event counts styles from 1: the first item, index 0, is sent as 1.
        SystemController::BISystem->SendGameEvent(GameEventType::FirstPaintingSelect, unsigned(m_ChosenStyleIndex + 1));
        SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose = true;
        SystemController::ViewSystem->BackPrePanel();
    }

    const std::vector<ArtemisStyleItemView*> m_StyleItems;
    Engine::Button& m_BtnConfirm;
    int m_ChosenStyleIndex = -1;  // -1 without a choice
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

SCREEN(ArtemisTest, ArtemisTestView);

}  // namespace Ashvane
