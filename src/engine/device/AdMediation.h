#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

enum class AdFormat { Rewarded, Interstitial };  // both are full-screen; Rewarded gives the player a reward
enum class AdView { Banner, Mrec };              // drawn over a part of the game: at the lower edge or in the middle

// Ad mediation: loads and shows the ad units of outside networks. Events report the results of calls, on the main
// thread, in a later frame. This base class is the implementation without such a service: there is never an ad.
class AdMediation : public PortInUse<AdMediation> {
public:
    // The events of one format. Their text is the ad unit.
    struct Events {
        Event<const std::string&> Loaded, LoadFailed;  // exactly one of them is raised for each load
        Event<const std::string&> Displayed, DisplayFailed, Clicked;
        Event<const std::string&> Rewarded;  // always raised before Hidden
        Event<const std::string&> Hidden;
    };

    AdMediation() = default;
    virtual ~AdMediation() = default;
    AdMediation(const AdMediation&) = delete;
    AdMediation& operator=(const AdMediation&) = delete;

    virtual void SetKey(const std::string& key) {}
    virtual void SetUser(const std::string& id) {}
    virtual void SetVerboseLogging(bool on) {}
    virtual void SetTestDevices(const std::vector<std::string>& advertisingIds) {}
    virtual void SetMuted(bool muted) {}
    virtual bool IsMuted() { return false; }
    virtual bool NeedsNetwork() { return true; }
    virtual void Start() {}

    virtual void Load(AdFormat format, const std::string& unit) {}
    virtual bool IsReady(AdFormat format, const std::string& unit) { return false; }  // loaded and not yet shown
    virtual void Show(AdFormat format, const std::string& unit, const std::string& placement) {}

    // A view is hidden until Show.
    virtual void Create(AdView view, const std::string& unit, Color background) {}
    virtual void Show(AdView view, const std::string& unit) {}
    virtual void Hide(AdView view, const std::string& unit) {}
    virtual void Move(AdView view, const std::string& unit, Vector2 position) {}
    virtual void SetBannerWidth(const std::string& unit, float width) {}

    Event<> Started;
    Events& Of(AdFormat format) { return format == AdFormat::Rewarded ? m_Rewarded : m_Interstitials; }

protected:
    // Raises the event in the next frame.
    void Tell(AdFormat format, Event<const std::string&> Events::* event, std::string unit);

private:
    Events m_Rewarded, m_Interstitials;
};

}  // namespace Ashvane::Engine
