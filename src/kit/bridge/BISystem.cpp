#include "kit/bridge/BISystem.h"

#include "kit/protocol/schema/ashvane_bi.pb.h"

namespace Ashvane {

using Halvexkit::Network::API::Protocol::BiEventAshvane;

static_assert(int(GameEventType::FirstDeath) == BiEventAshvane::GAME_EVENT_FIRST_DEATH);
static_assert(int(GameEventType::FirstExskill) == BiEventAshvane::GAME_EVENT_FIRST_EXSKILL);
static_assert(int(PurchaseEventType::ReliveAd) == BiEventAshvane::PURCHASE_EVENT_RELIVE_AD);

}  // namespace Ashvane
