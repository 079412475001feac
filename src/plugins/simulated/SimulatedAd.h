#pragma once

#include <vector>

#include "engine/app/Loop.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Fwd.h"

namespace Plexor {

// A full-screen page with a countdown, which says at any moment whether closing it gives the reward.
class SimulatedAd : public Ashvane::Engine::Component, public Ashvane::Engine::Cover {
public:
    template <class T> using Ref = Ashvane::Engine::Ref<T>;
    struct Passing {  // something that moves across the video
        Ref<Ashvane::Engine::RectTransform> What;
        Ashvane::Engine::Vector2 Speed;  // canvas units a second
    };

    float Seconds = 10;                                          // until it has been watched
    Ref<Ashvane::Engine::Text> Countdown;                        // whole seconds that are left
    Ashvane::Engine::OptionalRef<Ashvane::Engine::Image> Clock;  // the part that is left
    Ref<Ashvane::Engine::SceneObject> Meanwhile;                 // shown until the end of the countdown
    Ref<Ashvane::Engine::SceneObject> Afterwards;
    std::vector<Ref<Ashvane::Engine::Button>> ClosedBy;
    std::vector<Passing> Moving;

    Ashvane::Engine::Event<bool> Closed;  // true: it was watched to the end

    void Step(float seconds) override;

protected:
    void OnWake() override;

private:
    void Show();
    void OnClose() { Closed.Raise(m_Left <= 0); }

    float m_Left = 0;  // seconds
};

}  // namespace Plexor
