#include "kit/services/analytics/SessionState.h"

#include "engine/data/Read.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit {

namespace {

constexpr const char* SessionStateKey = "session_state";
constexpr std::uint64_t LongestBreak = 1'800'000, LongestSession = 21'600'000;  // milliseconds

}  // namespace

void SessionState::Init() {
    Load();
    Tick();
}

void SessionState::Load() {
    if (!Engine::Settings::Has(SessionStateKey)) return;
    Engine::Faults faults;
    const Engine::Json stored = Engine::Json::Parse(Engine::Settings::Text(SessionStateKey), SessionStateKey, faults);
    const auto start = stored["sessionStartTime"].Unsigned(), tick = stored["lastTickTime"].Unsigned();
    if (!start || !tick) return DebugUtil::LogError("{0} can't be read", SessionStateKey);
    m_SessionStartTime = *start;
    m_LastTickTime = *tick;
}

void SessionState::Save() const {
    const Engine::Json state = Engine::Json::Object(
        {{"sessionStartTime", Engine::Json(m_SessionStartTime)}, {"lastTickTime", Engine::Json(m_LastTickTime)}});
    Engine::Settings::SetText(SessionStateKey, state.Text());
}

void SessionState::Tick() {
    const std::uint64_t now = DeviceHelper::CurrentTimeMillis();
    // The subtraction is unsigned: after the clock was set back, the break is immense, which begins a new session.
    if (now - m_LastTickTime > LongestBreak || m_LastTickTime - m_SessionStartTime > LongestSession) {
        Network::API::Protocol::BiEventCommon::SessionEvent session;
        session.set_session_start_time(m_SessionStartTime);
        session.set_session_end_time(m_LastTickTime);
        BIManager::Instance().SendCommonEvent(session);
        m_SessionStartTime = now;
    }
    m_LastTickTime = now;
    Save();
}

}  // namespace Halvexkit
