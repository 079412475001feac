#pragma once

#include <set>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "engine/device/AdMediation.h"
#include "engine/scene/Fwd.h"

namespace Plexor {

// Takes the place of the networks of ads where there are none. Its ads say that they are simulated, and every unit has
// one.
class SimulatedAds : public Ashvane::Engine::AdMediation, public Ashvane::Engine::Tracked {
public:
    static void UseIfAsked();     // when the kit's settings ask for it
    static void PassUnwatched();  // without a viewer: nothing is shown, and every ad counts as watched

    bool NeedsNetwork() override { return false; }
    void Start() override;
    void Load(Ashvane::Engine::AdFormat format, const std::string& unit) override;
    bool IsReady(Ashvane::Engine::AdFormat format, const std::string& unit) override { return m_Ready.contains(unit); }
    void Show(Ashvane::Engine::AdFormat format, const std::string& unit, const std::string& placement) override;
    void SetMuted(bool muted) override { m_Muted = muted; }
    bool IsMuted() override { return m_Muted; }

private:
    void Open(Ashvane::Engine::AdFormat format, const std::string& unit, Ashvane::Engine::SceneObject* page);
    void Close(Ashvane::Engine::AdFormat format, const std::string& unit, bool wasWatched);

    std::set<std::string> m_Ready, m_Missing;  // units; templates that were reported as missing
    Ashvane::Engine::Ref<Ashvane::Engine::SceneObject> m_Page;
    bool m_HasViewer = true, m_Muted = false;
};

}  // namespace Plexor
