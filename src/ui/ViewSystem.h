#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Shows the game's screens; `ViewType` says what panels, tops and tips are. When there is no such screen, or its
// template can't be loaded, callbacks get none, and nothing changes.
class ViewSystem : public SystemBase {
public:
    using ViewId = ViewFactory::ViewId;

    // Shows a screen by its id. A screen that isn't kept appears in a later frame; if another screen has been requested
    // by then, it is dropped and `showCallback` isn't called. GameMain doesn't replace a screen that waits for the
    // player, but becomes the one to which that screen returns.
    void Show(ViewId viewId, Engine::Listener<ViewBase*> showCallback = {});
    void Show(ViewBase& view, bool recordPre);  // `recordPre`: closing the screen leads back to the panel before it

    // Gets a screen without showing it: at once if it is kept already, else in a later frame.
    template <class T> void Get(ViewId viewId, Engine::Listener<T*> getViewCallback = {}) {
        GetView(viewId, Engine::BindClosure(getViewCallback.Receiver(), [getViewCallback](ViewBase* view) {
                    getViewCallback(dynamic_cast<T*>(view));
                }));
    }

    // Shows a screen after `fill` has prepared it. Closing it leads back to the panel before it. Nothing happens
    // without such a screen, or when the receiver of `fill` has been destroyed by then.
    template <class T> void Open(ViewId viewId, Engine::Listener<T&> fill) {
        Get<T>(viewId, Engine::BindClosure(*this, [this, fill](T* view) {
                   if (view != nullptr && fill.Call(*view)) Show(*view, true);
               }));
    }

    void Hide(ViewBase& view);
    void Hide(ViewId viewId);               // only the current panel or a top above it
    void HideNowPanel(bool resetNowPanel);  // hides all tops, too
    void BackPrePanel();                    // replaces the current panel by the previous one

    void ShowMessageTip(std::string_view content);  // the tip closes by itself
    void HideMessageTip();                          // closes it earlier

    ViewBase* NowPanel() const { return m_NowPanel.Get(); }  // may be hidden
    void OnEnd() override;

protected:
    void Start() override;

private:
    void GetView(ViewId viewId, Engine::Listener<ViewBase*> callback);
    void Load(ViewId viewId, Engine::Listener<ViewBase*> arrived);
    ViewBase* Enter(ViewId viewId, Engine::SceneObject* made);
    void Stack(ViewBase& view);
    void ShowStacked(ViewBase& view, std::optional<ViewId> lastView);

    Engine::Ref<Engine::SceneObject> m_StaticCanvas;  // parent of all screens
    std::map<ViewId, Engine::Ref<ViewBase>> m_PersistentViews;
    std::optional<ViewId> m_PendingPanelId;  // the latest request by id
    std::optional<ViewId> m_LastPanel;       // the panel before the latest change
    std::optional<ViewId> m_NowPanelId;
    Engine::Ref<ViewBase> m_NowPanel;  // none after a temporary panel was destroyed; its id stays
    std::vector<Engine::Ref<ViewBase>> m_NowTops;
};

}  // namespace Ashvane
