#include "ui/ViewSystem.h"

#include <algorithm>
#include <array>
#include <utility>

#include <fmt/format.h>

#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "engine/ui/RectTransform.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "ui/CommonTips.h"
#include "ui/GameOpening.h"

namespace Ashvane {

// Owns a screen. It is a component on the screen's root, so a screen that hides itself isn't destroyed before its own
// code has returned.
class ViewOwner : public Engine::Component {
public:
    std::unique_ptr<ViewBase> View;
};

namespace {

// Screens that wait for the player: GameMain doesn't replace them.
bool KeepsTheFloor(const ViewBase& panel) {
    constexpr std::array Asking{ViewFactory::ViewId::PaintingDialog, ViewFactory::ViewId::Relive,
                                ViewFactory::ViewId::ArtemisTest, ViewFactory::ViewId::RoleProfile};
    return panel.Root.Active() && std::ranges::count(Asking, panel.ViewId) > 0;
}

}  // namespace

void ViewSystem::Start() {
    Engine::SceneObject* canvas = Engine::FindRoot("StaticCanvas");
    if (canvas == nullptr) canvas = &Engine::CreateWidget("StaticCanvas");
    Engine::Persist(*canvas);
    m_StaticCanvas = canvas;
    for (const ViewId early : {ViewId::BlackMask, ViewId::RebirthLoading, ViewId::GameMain}) Get<ViewBase>(early);
    SystemController::HalvexSDKSystem->OnEnterGame = Engine::Bind<&GameOpening::Begin>(Engine::PerWorld<GameOpening>());
    SystemController::HalvexSDKSystem->OnTip =
        Engine::BindClosure(*this, [this](const std::string& text) { ShowMessageTip(text); });
    SystemBase::Start();
}

void ViewSystem::OnEnd() {
    m_NowPanel = nullptr;
    m_NowPanelId = {};
    m_NowTops.clear();
    m_PersistentViews.clear();
    if (m_StaticCanvas) Engine::Destroy(*m_StaticCanvas);
}

void ViewSystem::Show(ViewId viewId, Engine::Listener<ViewBase*> showCallback) {
    m_PendingPanelId = viewId;
    if (viewId == ViewId::GameMain && m_NowPanel && KeepsTheFloor(*m_NowPanel)) {
        m_NowPanel->LastView = viewId;
        return GetView(viewId, showCallback);
    }
    if (const auto kept = m_PersistentViews.find(viewId); kept != m_PersistentViews.end()) {
        Stack(*kept->second);
        ShowStacked(*kept->second, m_LastPanel);
        return showCallback(kept->second.Get());
    }
    Load(viewId, Engine::BindClosure(*this, [this, viewId, showCallback](ViewBase* view) {
             if (view == nullptr) return showCallback(nullptr);
             if (m_PendingPanelId != viewId) return view->Hide();
             Stack(*view);
             ShowStacked(*view, m_LastPanel);
             showCallback(view);
         }));
}

void ViewSystem::Show(ViewBase& view, bool recordPre) {
    Stack(view);
    ShowStacked(view, recordPre ? m_LastPanel : std::nullopt);
}

void ViewSystem::GetView(ViewId viewId, Engine::Listener<ViewBase*> callback) {
    if (const auto kept = m_PersistentViews.find(viewId); kept != m_PersistentViews.end()) {
        return callback(kept->second.Get());
    }
    Load(viewId, callback);
}

void ViewSystem::Load(ViewId viewId, Engine::Listener<ViewBase*> arrived) {
    const std::string address = ViewFactory::Address(viewId);
    if (!ViewFactory::Knows(viewId)) {
        Engine::Log::Write(Engine::LogLevel::Warning, fmt::format("There is no screen \"{}\"", address));
        return arrived(nullptr);
    }
    const auto enter = [this, viewId, address, arrived](Engine::SceneObject* made) {
        if (made == nullptr) {
            Engine::Log::Write(Engine::LogLevel::Warning,
                               fmt::format("The screen \"{0}\" has no template: look at screens/{0}.json", address));
        }
        arrived(Enter(viewId, made));
    };
    AddressableUtility::GetGameObject(address, m_StaticCanvas->GetTransform(), Engine::BindClosure(*this, enter));
}

// Creates the screen for a new instance of its template. If the same kept screen has arrived meanwhile, that one is
// returned, and the new instance is released.
ViewBase* ViewSystem::Enter(ViewId viewId, Engine::SceneObject* made) {
    if (made == nullptr) return nullptr;
    if (const auto kept = m_PersistentViews.find(viewId); kept != m_PersistentViews.end()) {
        AddressableUtility::Release(made);
        return kept->second.Get();
    }
    auto& owner = made->Add<ViewOwner>();
    owner.View = ViewFactory::GenerateView(viewId, *made);
    if (owner.View->IsKept()) m_PersistentViews[viewId] = owner.View.get();
    made->SetActive(false);  // until it is shown
    return owner.View.get();
}

// Hides the screens that the new one replaces.
void ViewSystem::Stack(ViewBase& view) {
    if (view.IsPanel()) {
        m_LastPanel = m_NowPanel ? m_NowPanel->WayBack() : m_NowPanelId;
        HideNowPanel(true);
        m_NowPanel = &view;
        m_NowPanelId = view.ViewId;
    } else if (view.IsTop() && std::ranges::count(m_NowTops, &view) == 0) {
        Hide(view.ViewId);  // two quick taps can create two instances of a temporary screen
        m_NowTops.push_back(&view);
    }
}

void ViewSystem::ShowStacked(ViewBase& view, std::optional<ViewId> lastView) {
    view.Root.GetTransform().SetSiblingIndex(view.IsPanel() ? 0 : -1);  // tops and tips are drawn above every panel
    // The mask also covers screens that are shown while it plays.
    if (const auto mask = m_PersistentViews.find(ViewId::BlackMask); mask != m_PersistentViews.end()) {
        mask->second->Root.GetTransform().SetSiblingIndex(-1);
    }
    view.Show(lastView);
}

void ViewSystem::Hide(ViewBase& view) {
    if (m_NowPanelId == view.ViewId) return HideNowPanel(false);
    // Don't return to a hidden screen.
    if (m_NowPanel && m_NowPanel->LastView == view.ViewId) m_NowPanel->LastView = view.LastView;
    view.Hide();
}

void ViewSystem::Hide(ViewId viewId) {
    if (m_NowPanelId == viewId) return HideNowPanel(false);
    for (const Engine::Ref<ViewBase>& top : m_NowTops) {
        if (top && top->ViewId == viewId) return top->Hide();
    }
}

void ViewSystem::HideNowPanel(bool resetNowPanel) {
    if (!m_NowPanelId) return;
    if (m_NowPanel) m_NowPanel->Hide();
    if (resetNowPanel) {
        m_NowPanel = nullptr;
        m_NowPanelId = {};
    }
    for (const Engine::Ref<ViewBase>& top : std::exchange(m_NowTops, {})) {
        if (top) top->Hide();
    }
}

void ViewSystem::BackPrePanel() {
    if (!m_NowPanel || !m_NowPanel->LastView) return;
    const ViewId before = *m_NowPanel->LastView;
    if (const auto kept = m_PersistentViews.find(before); kept != m_PersistentViews.end()) {
        return Show(*kept->second, false);
    }
    Show(before);
}

void ViewSystem::ShowMessageTip(std::string_view content) {
    Open(ViewId::CommonTips,
         Engine::BindClosure(*this, [text = std::string(content)](CommonTips& tip) { tip.SetTipsContent(text); }));
}

void ViewSystem::HideMessageTip() {
    if (const auto tip = m_PersistentViews.find(ViewId::CommonTips); tip != m_PersistentViews.end()) Hide(*tip->second);
}

}  // namespace Ashvane
