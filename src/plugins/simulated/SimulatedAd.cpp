/*
 * Runs the countdown of a simulated ad. Waking sets the full time and draws it, each step takes
 * time off and draws again, and the buttons raise Closed with whether the time was up. The page
 * doesn't close itself: that is left to whoever listens to Closed.
 */
#include "plugins/simulated/SimulatedAd.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

DESCRIBE(Plexor::SimulatedAd::Passing, (), What, Speed);
DESCRIBE(Plexor::SimulatedAd, (), Seconds, Countdown, Clock, Meanwhile, Afterwards, ClosedBy, Moving);

namespace Ashvane {

using Plexor::SimulatedAd;
CONTENT_KIND(Engine::Component, SimulatedAd);

}  // namespace Ashvane

namespace Plexor {

void SimulatedAd::OnWake() {
    for (const auto& button : ClosedBy) {
        if (button) button->Clicked.Add(Ashvane::Engine::Bind<&SimulatedAd::OnClose>(*this));
    }
    m_Left = Seconds;
    Show();
}

void SimulatedAd::Step(float seconds) {
    // Once the time is up the moving things stand still too, and the page stays as the last Show
    // left it.
    if (m_Left <= 0) return;
    m_Left -= seconds;
    for (const Passing& passing : Moving) {
        if (passing.What) passing.What->AnchoredPosition += passing.Speed * seconds;
    }
    Show();
}

void SimulatedAd::Show() {
    const float left = std::max(m_Left, 0.0f);
    // Rounded up, so 0.3 seconds still show as 1, and 0 appears together with `Afterwards`.
    if (Countdown) Countdown->Content = std::to_string(int(std::ceil(left)));
    // With 2.5 of 10 seconds left, the clock is a quarter full.
    if (Clock) Clock->Fill = left / Seconds;
    if (Meanwhile) Meanwhile->SetActive(left > 0);
    if (Afterwards) Afterwards->SetActive(left <= 0);
}

}  // namespace Plexor
