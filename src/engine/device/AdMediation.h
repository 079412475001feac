#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

enum class AdFormat { Rewarded, Interstitial };  // both fill the screen; the first one earns the viewer something
enum class AdView { Banner, Mrec };              // stand over a part of the game: at its lower edge, in its middle

// The mediation between outside networks of ads, which loads and shows their units. What comes of a call is told by an
// event: on the main thread, in a later frame. This class itself is what there is without such a service: no ad ever.
class AdMediation : public PortInUse<AdMediation> {
public:
    // Of one format. Each names the unit.
    struct Events {
        Event<const std::string&> Loaded, LoadFailed;  // exactly one of them for each load
        Event<const std::string&> Displayed, DisplayFailed, Clicked;
        Event<const std::string&> Rewarded;  // always before it is hidden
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

    // Views are made hidden.
    virtual void Create(AdView view, const std::string& unit, Color background) {}
    virtual void Show(AdView view, const std::string& unit) {}
    virtual void Hide(AdView view, const std::string& unit) {}
    virtual void Move(AdView view, const std::string& unit, Vector2 position) {}
    virtual void SetBannerWidth(const std::string& unit, float width) {}

    Event<> Started;
    Events& Of(AdFormat format) { return format == AdFormat::Rewarded ? m_Rewarded : m_Interstitials; }

protected:
    void Tell(AdFormat format, Event<const std::string&> Events::* event, std::string unit);  // in the next frame

private:
    Events m_Rewarded, m_Interstitials;
};

}  // namespace Ashvane::Engine
