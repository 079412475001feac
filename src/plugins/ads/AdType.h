#pragma once

namespace Plexor {

enum class AD_Type { Unknown, Interstitial, RewardVideo, CrossPromotion, Banner, OfferWall, Mrec, Count };

}  // namespace Plexor
