#include "kit/bridge/GameEventQueue.h"

#include "engine/base/Error.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Ashvane {

using namespace Halvexkit::Network::API::Protocol;
using Halvexkit::StorageManager;

namespace {

void HandOver(const Message& message) {
    const auto& player = StorageManager::Instance().GetStorage<Halvexkit::StorageCommon>();
    BiEventAshvane event;
    event.mutable_common()->set_usergroupad(std::uint32_t(player.AdsPredictUserGroup.Get()));
    if (!SetField(event, message)) throw Engine::Error(TypeName(message) + " is no event of the game");
    Halvexkit::BIManager::Instance().SendEvent(event);
}

}  // namespace

void GameEventQueue::Send(const Message& message) {
    if (StorageManager::Ready()) return HandOver(message);
    m_Messages.push_back(Clone(message));
}

void GameEventQueue::Update() {
    if (m_Messages.empty() || !StorageManager::Ready()) return;
    const OwnedMessage oldest = std::move(m_Messages.front());
    m_Messages.pop_front();
    HandOver(*oldest);
}

}  // namespace Ashvane
