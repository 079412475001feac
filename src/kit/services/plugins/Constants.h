#pragma once

#include <array>
#include <string_view>

namespace Plexor {

// Constants that the adapters of outside services share with their callers.
struct Constants {
    // Kinds of services. 2 is reserved.
    static constexpr int kUnknownService = 0, kOSUtilService = 1, kUserLoginService = 3, kAdsService = 4,
                         kDataStatService = 5, kLogService = 6;

    static constexpr int kLoginStatusNotLogin = 0, kLoginStatusGuestLogin = 1, kLoginStatusUserLogin = 2,
                         kLoginStatusUnknown = 3;

    // Permissions that a login may ask for.
    static constexpr int kUserPermissionLoginToken = 1, kUserPermissionBasicInfo = 2, kUserPermissionPublish = 3,
                         kUserPermissionFriendList = 4;

    // Results of operations.
    static constexpr int kErrorSuccess = 0, kErrorHasInProgress = 1, kErrorNetworkError = 2, kErrorUserCanceled = 3,
                         kErrorParameterError = 4, kErrorUnknown = 5, kErrorPluginMalformed = 6, kErrorNotSupported = 7,
                         kErrorChannelError = 8, kErrorNotInitialize = 9, kErrorNotLogin = 10, kErrorTokenExpired = 11,
                         kErrorTargetNotFound = 12, kErrorDelayed = 13, kErrorNotReady = 14,
                         kErrorAppleCredentialsRevoked = 15;

    // Messages from the phone's native code. 5 to 9 are reserved.
    static constexpr char kStructDelimiter = '\x01', kEngineSendMessageDelimiter = '\x02';
    static constexpr std::string_view kMessageReceiverName = "__PLUGIN_RECEIVER__",
                                      kMessageReceiverMethod = "OnPluginMessage";
    static constexpr int kMessageTypeLoginOver = 1, kMessageTypeLogoutOver = 2, kMessageTypeRefreshUserInfoOver = 3,
                         kMessageTypeChangePermissionOver = 4, kMessageTypeAdsLoaded = 10, kMessageTypeAdsWatched = 11,
                         kMessageTypeAdsPlayFinished = 12, kMessageTypeAdsAvailabilityChanged = 13,
                         kMessageTypeNetworkStatusChanged = 14;

    // Kinds of ads in these messages.
    static constexpr int kAdsTypeUnknown = 0, kAdsTypeInterstitial = 1, kAdsTypeRewardVideo = 2,
                         kAdsTypeCrossPromotion = 3, kAdsTypeBanner = 4, kAdsTypeOfferWall = 5, kAdsTypeCount = 6;

    static constexpr std::string_view kEventTypeLogin = "login", kEventTypeLaunch = "launchApp";
    static constexpr int kUrgentLevelCrash = 1, kUrgentLevelError = 2, kUrgentLevelWarning = 3, kUrgentLevelDefect = 4;
    static constexpr int kNetworkStatusUnknown = 0, kNetworkStatusNoNetwork = 1, kNetworkStatusCellular = 2,
                         kNetworkStatusWifi = 3;
    static constexpr int kSocialPrivacyEveryone = 1, kSocialPrivacyFriendOnly = 2, kSocialPrivacyMeOnly = 3;

    static constexpr float GLOBAL_AD_REQUEST_CD = 30;  // seconds
    static constexpr std::array<std::string_view, 2> Placements{"InTheMap", "GameFailed"};

    // Names of plug-ins in the settings.
    static constexpr const char *Admob = "Admob", *AdColony = "AdColony", *Audience = "AudienceNetWork",
                                *Chartboost = "Chartboost", *AppLovin = "AppLovin", *Adjust = "Adjust",
                                *IronSource = "IronSource", *EngineAds = "EngineAds", *FaceBook = "FaceBook",
                                *FireBase = "FireBase", *OneSignal = "OneSignal", *MAX = "MAX", *Apple = "Apple",
                                *Tapjoy = "Tapjoy";
};

}  // namespace Plexor
