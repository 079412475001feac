#include "engine/device/RecordingAds.h"

#include <fmt/format.h>

#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

void RecordingAds::Starts() {
    MainThread::Post([this] { Started.Raise(); });
}

void RecordingAds::Happens(AdFormat format, Event<const std::string&> Events::* event, const std::string& unit) {
    if (event == &Events::Loaded) m_Ready.insert(unit);
    Tell(format, event, unit);
}

void RecordingAds::SetKey(const std::string& key) { Asked.push_back("key " + key); }
void RecordingAds::SetUser(const std::string& id) { Asked.push_back("user " + id); }
void RecordingAds::SetTestDevices(const std::vector<std::string>& advertisingIds) {
    Asked.push_back(fmt::format("test devices {}", fmt::join(advertisingIds, " ")));
}
void RecordingAds::Start() { Asked.emplace_back("start"); }

void RecordingAds::Load(AdFormat, const std::string& unit) { Asked.push_back("load " + unit); }

void RecordingAds::Show(AdFormat, const std::string& unit, const std::string& placement) {
    m_Ready.erase(unit);
    Asked.push_back(fmt::format("show {} in {}", unit, placement));
}

void RecordingAds::Create(AdView, const std::string& unit, Color) { Asked.push_back("create " + unit); }
void RecordingAds::Show(AdView, const std::string& unit) { Asked.push_back("show " + unit); }
void RecordingAds::Hide(AdView, const std::string& unit) { Asked.push_back("hide " + unit); }
void RecordingAds::Move(AdView, const std::string& unit, Vector2 position) {
    Asked.push_back(fmt::format("move {} to {} {}", unit, position.x, position.y));
}
void RecordingAds::SetBannerWidth(const std::string& unit, float width) {
    Asked.push_back(fmt::format("make {} {} wide", unit, width));
}

}  // namespace Ashvane::Engine
