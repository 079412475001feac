#include "samples/kit/BI.h"

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Kinds.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, BI);

using namespace Halvexkit::Network::API::Protocol;
using Halvexkit::StorageManager;

namespace {

struct LastWoken {
    Engine::Ref<BI> Sender;
};

void HandOver(const Message& message) {
    const auto& player = StorageManager::Instance().GetStorage<Halvexkit::StorageCommon>();
    BiEventAshvane event;
    event.mutable_common()->set_usergroupad(std::uint32_t(player.AdsPredictUserGroup.Get()));
    if (!SetField(event, message)) throw Engine::Error(TypeName(message) + " is no event of the game");
    Halvexkit::BIManager::Instance().SendEvent(event);
}

}  // namespace

BI* BI::Instance() { return Engine::PerWorld<LastWoken>().Sender.Get(); }

void BI::OnWake() { Engine::PerWorld<LastWoken>().Sender = this; }

void BI::SendEvent(const Message& message) {
    if (StorageManager::Ready()) return HandOver(message);
    m_Messages.push_back(Clone(message));
}

void BI::SendGameEvent(int type, const std::string&, const std::string&, const std::string&, int, int, bool) {
    BiEventAshvane::GameEvent event;
    event.set_game_event_type(BiEventAshvane::GameEventType(type));
    SendEvent(event);
}

void BI::OnFrame() {
    if (m_Messages.empty() || !StorageManager::Ready()) return;
    const OwnedMessage oldest = std::move(m_Messages.front());
    m_Messages.pop_front();
    HandOver(*oldest);
}

}  // namespace Ashvane
