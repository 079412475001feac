#include "kit/bridge/BISystem.h"

#include <string>
#include <utility>
#include <vector>

#include "core/time/MonoManager.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"

namespace Ashvane {

using namespace Halvexkit::Network::API::Protocol;

static_assert(int(GameEventType::FirstDeath) == BiEventAshvane::GAME_EVENT_FIRST_DEATH);
static_assert(int(GameEventType::FirstExskill) == BiEventAshvane::GAME_EVENT_FIRST_EXSKILL);
static_assert(int(PurchaseEventType::ReliveAd) == BiEventAshvane::PURCHASE_EVENT_RELIVE_AD);

namespace {

// The key of the setting that marks a milestone as reported, such as "BIRecordGameEventFirstKill". Some keys are read
// in every frame, so all are built once.
const std::string& MarkOf(GameEventType type) {
    static const std::vector<std::string> marks = [] {
        std::vector<std::string> names;
        for (int i = 0; i < BiEventAshvane::GameEventType_ARRAYSIZE; ++i)
            names.push_back("BIRecord" + CodeName(BiEventAshvane::GameEventType(i)));
        return names;
    }();
    return marks.at(std::size_t(type));
}

}  // namespace

void BISystem::Start() {
    SystemBase::Start();
    if (std::exchange(m_Initialized, true)) return;
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&BISystem::Update>(*this));
}

void BISystem::SendEvent(const Message& message) { m_Events.Send(message); }

bool BISystem::GameEventCanRepeatSend(GameEventType type) {
    switch (type) {
        case GameEventType::FirstBattileInteract:
        case GameEventType::FirstChallangeLevelEnter:
        case GameEventType::FirstSpringInteract:
        case GameEventType::FirstSwitchHero:
        case GameEventType::FirstExskill:
            return true;
        default:
            return false;
    }
}

void BISystem::SendGameEvent(GameEventType type, unsigned data) {
    const std::string& mark = MarkOf(type);
    const bool isFirst = Engine::Settings::Int(mark) == 0;
    if (!isFirst && !GameEventCanRepeatSend(type)) return;
    BiEventAshvane::GameEvent event;
    event.set_game_event_type(BiEventAshvane::GameEventType(type));
    event.set_data(data);
    event.set_whether_first_time(isFirst);
    SendEvent(event);
    if (isFirst) Engine::Settings::SetInt(mark, 1);
}

void BISystem::SendPurchaseEvent(PurchaseEventType type, unsigned data1, unsigned data2, unsigned data3, unsigned data4,
                                 unsigned data5, unsigned data6) {
    BiEventAshvane::PurchaseEvent event;
    event.set_purchase_event_type(BiEventAshvane::PurchaseEventType(type));
    event.set_data1(data1);
    event.set_data2(data2);
    event.set_data3(data3);
    event.set_data4(data4);
    event.set_data5(data5);
    event.set_data6(data6);
    SendEvent(event);
}

void BISystem::SendLevelEvent(const BiEventAshvane_LevelInfo& message) { SendEvent(message); }

void BISystem::SendLogingInfoEvent(std::int64_t timeStamp, BiEventAshvane_LoggingEventType type) {
    BiEventAshvane::LoggingInfo info;
    info.set_time(std::uint64_t(timeStamp));
    info.set_log_type(type);
    SendEvent(info);
}

}  // namespace Ashvane
