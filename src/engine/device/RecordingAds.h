#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/device/AdMediation.h"

namespace Ashvane::Engine {

// For tests: records the calls, and raises the events that a test asks for: `Happens(..., &Events::Loaded, "film")`.
class RecordingAds : public AdMediation {
public:
    std::vector<std::string> Asked;  // "load film", "show film in E_GameWin", oldest first

    void Starts();
    void Happens(AdFormat format, Event<const std::string&> Events::* event, const std::string& unit);

    void SetKey(const std::string& key) override;
    void SetUser(const std::string& id) override;
    void SetTestDevices(const std::vector<std::string>& advertisingIds) override;
    void SetMuted(bool muted) override { m_Muted = muted; }
    bool IsMuted() override { return m_Muted; }
    void Start() override;
    void Load(AdFormat format, const std::string& unit) override;
    bool IsReady(AdFormat format, const std::string& unit) override { return m_Ready.contains(unit); }
    void Show(AdFormat format, const std::string& unit, const std::string& placement) override;
    void Create(AdView view, const std::string& unit, Color background) override;
    void Show(AdView view, const std::string& unit) override;
    void Hide(AdView view, const std::string& unit) override;
    void Move(AdView view, const std::string& unit, Vector2 position) override;
    void SetBannerWidth(const std::string& unit, float width) override;

private:
    std::set<std::string> m_Ready;
    bool m_Muted = false;
};

}  // namespace Ashvane::Engine
