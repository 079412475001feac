/*
 * Names the kinds of ads, their logged events and stages of playing.
 */
#pragma once

namespace Plexor {

enum class AD_Type { Unknown, Interstitial, RewardVideo, CrossPromotion, Banner, OfferWall, Mrec, Count };
enum class AD_Event_Type { Impression, Click };
enum class AD_PlayingProgress { Idle, Playing, Rewarded };

}  // namespace Plexor
