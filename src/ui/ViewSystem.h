#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/ui/RectTransform.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Shows the game's screens. A callback gets none when there is no such screen, or when its template can't be loaded:
// then everything stays as it was.
class ViewSystem : public SystemBase {
public:
    using ViewId = ViewFactory::ViewId;

    // A screen that isn't kept comes in a later frame; when another one has been asked for by then, it is dropped and
    // nobody is called. The battle screen, which comes back by itself after scenes, pushes no question away: the
    // question leads to it.
    void Show(ViewId viewId, Engine::Listener<ViewBase*> showCallback = {});
    void Show(ViewBase& view, bool recordPre);  // with the panel before it as the one to go back to, or as it was

    // A screen to fill before it is shown: at once when it is kept already, else in a later frame.
    template <class T> void Get(ViewId viewId, Engine::Listener<T*> getViewCallback = {}) {
        GetView(viewId, Engine::BindClosure<ViewBase*>(getViewCallback.Receiver(), [getViewCallback](ViewBase* view) {
                    getViewCallback(dynamic_cast<T*>(view));
                }));
    }

    // Shows a screen that `fill` has made ready, and keeps the panel before it as the one to go back to. Nothing
    // happens without such a screen, or when whoever fills it is gone by then.
    template <class T> void Open(ViewId viewId, Engine::Listener<T&> fill) {
        Get<T>(viewId, Engine::BindClosure<T*>(*this, [this, fill](T* view) {
                   if (view != nullptr && fill.Call(*view)) Show(*view, true);
               }));
    }

    void Hide(ViewBase& view);
    void Hide(ViewId viewId);               // the current panel or a top over it, never a tip
    void HideNowPanel(bool resetNowPanel);  // and all tops
    void BackPrePanel();                    // from the current panel to the one before it

    void ShowMessageTip(std::string_view content);  // closes by itself

    ViewBase* NowPanel() const { return m_NowPanel.Get(); }  // it may be hidden
    void OnEnd() override;

protected:
    void Start() override;

private:
    void GetView(ViewId viewId, Engine::Listener<ViewBase*> callback);
    void Load(ViewId viewId, Engine::Listener<ViewBase*> arrived);
    ViewBase* Enter(ViewId viewId, Engine::SceneObject* made);
    void Stack(ViewBase& view);
    void ShowStacked(ViewBase& view, std::optional<ViewId> lastView);

    Engine::Ref<Engine::SceneObject> m_StaticCanvas;  // holds every screen
    std::map<ViewId, Engine::Ref<ViewBase>> m_PersistentViews;
    std::optional<ViewId> m_PendingPanelId;  // the latest that was asked for by id
    std::optional<ViewId> m_LastPanel;       // before the latest change of panels
    std::optional<ViewId> m_NowPanelId;
    Engine::Ref<ViewBase> m_NowPanel;  // a temporary one may have ended: then its id is still known
    std::vector<Engine::Ref<ViewBase>> m_NowTops;
};

}  // namespace Ashvane
