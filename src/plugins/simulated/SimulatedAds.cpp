/*
 * Plays the part of an ad network with pages from the game's own templates. Load marks a unit as
 * ready, Show uses that up and opens a page, and Close takes the page away and reports the
 * outcome. Without a viewer, Show goes straight from Displayed to Close, so listeners get the same
 * events without a page.
 */
#include "plugins/simulated/SimulatedAds.h"

#include "engine/app/Loop.h"
#include "engine/assets/Assets.h"
#include "engine/loop/MainThread.h"
#include "engine/scene/Objects.h"
#include "engine/ui/PointerEvents.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "plugins/simulated/SimulatedAd.h"

namespace Plexor {

using namespace Ashvane::Engine;

namespace {

const char* PageOf(AdFormat format) { return format == AdFormat::Rewarded ? "SimulatedFilm" : "SimulatedInterstitial"; }

}  // namespace

void SimulatedAds::UseIfAsked() {
    if (Halvexkit::ConfigurationController::Instance().SimulatesAds) Use(PerWorld<SimulatedAds>());
}

void SimulatedAds::PassUnwatched() { PerWorld<SimulatedAds>().m_HasViewer = false; }

void SimulatedAds::Start() {
    // Started is raised from a posted closure, not from within Start, so the caller can finish its
    // own work first.
    MainThread::Post(BindClosure(*this, [this] { Started.Raise(); }));
}

void SimulatedAds::Load(AdFormat format, const std::string& unit) {
    // Without a viewer no template is needed, so each load succeeds.
    const bool isThere = !m_HasViewer || Assets::Exists(PageOf(format));
    if (isThere) {
        m_Ready.insert(unit);
    } else if (m_Missing.insert(PageOf(format)).second) {  // once: networks are asked again every two seconds
        Halvexkit::DebugUtil::LogWarning("A simulated ad needs the game's template \"{0}\"", PageOf(format));
    }
    Tell(format, isThere ? &Events::Loaded : &Events::LoadFailed, unit);
}

void SimulatedAds::Show(AdFormat format, const std::string& unit, const std::string&) {
    constexpr float LongestWait = 1;  // seconds; the page usually opens within the same frame
    // An ad is used up by showing it: IsReady is false until the unit is loaded again.
    m_Ready.erase(unit);
    if (m_HasViewer) {
        // A second finger mustn't press another button of the game before the page covers it.
        PerWorld<PointerEvents>().Rest(LongestWait);
        // The page arrives through a callback, so format and unit are copied into the closure; the
        // references may be gone by then.
        Assets::Instantiate(PageOf(format), {},
                            BindClosure(*this, [=, this](SceneObject* page) { Open(format, unit, page); }));
    } else {
        Tell(format, &Events::Displayed, unit);
        Close(format, unit, true);
    }
}

// A template that gave no page, or one without a SimulatedAd, ends in DisplayFailed, and neither
// Displayed nor Hidden follows.
void SimulatedAds::Open(AdFormat format, const std::string& unit, SceneObject* page) {
    auto* const ad = page != nullptr ? page->Get<SimulatedAd>() : nullptr;
    if (ad == nullptr) return Of(format).DisplayFailed.Raise(unit);
    Persist(*page);
    m_Page = page;
    // Connected before the page covers the game, so that no press on its buttons is missed.
    ad->Closed.Add(BindClosure(*this, [=, this](bool wasWatched) { Close(format, unit, wasWatched); }));
    PerWorld<Loop>().CoverWith(ad);
    Of(format).Displayed.Raise(unit);
}

void SimulatedAds::Close(AdFormat format, const std::string& unit, bool wasWatched) {
    // There is no page when the ad passed without a viewer.
    if (m_Page) {
        PerWorld<Loop>().CoverWith(nullptr);
        m_Page->SetActive(false);
        Assets::Release(m_Page.Get());
    }
    // The reward is told before Hidden, so a listener knows of it when the ad ends. An
    // interstitial gives none, even if watched to the end.
    if (wasWatched && format == AdFormat::Rewarded) Tell(format, &Events::Rewarded, unit);
    Tell(format, &Events::Hidden, unit);
}

}  // namespace Plexor
