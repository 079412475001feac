#include "kit/runtime/device/HalvexNativeBridge.h"

#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/device/Machine.h"
#include "engine/device/NativeBridge.h"
#include "engine/device/SocialLogin.h"
#include "engine/input/Input.h"
#include "engine/loop/MainThread.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/sound/AudioManager.h"

namespace Halvexkit {

namespace {

constexpr const char* ClassName = "com.halvex.HalvexNativeBridge";

Engine::NativeValue Call(std::string_view method, std::vector<Engine::NativeValue> arguments) {
    return Engine::NativeBridge::Current().CallStatic(ClassName, method, std::move(arguments));
}

template <class T> T ValueOr(const Engine::NativeValue& value, const T& otherwise) {
    const T* const known = std::get_if<T>(&value);
    return known != nullptr ? *known : otherwise;
}

struct Binding {
    bool Tried = false, Bound = false;
    std::string VersionName, DeviceType;
    int VersionCode = 0;

    void SetUp() {
        const std::shared_ptr<Engine::NativeObject> activity = Engine::RunningActivity();
        if (activity == nullptr) {
            VersionName = Engine::Facts().AppVersion;
            VersionCode = Engine::Facts().AppVersionCode;
            return;
        }
        const Engine::NativeValue context =
            Engine::NativeBridge::Current().Call(*activity, "getApplicationContext", {});
        Call("initialize", {context, activity});
        Bound = true;
        VersionName = ValueOr<std::string>(Call("getVersionName", {}), {});
        VersionCode = ValueOr(Call("getVersionCode", {}), 0);
        DeviceType = ValueOr<std::string>(Call("getDeviceType", {}), {});
    }
};

const Binding& TheBinding() {
    Binding& binding = Engine::PerWorld<Binding>();
    if (!std::exchange(binding.Tried, true)) binding.SetUp();
    return binding;
}

bool Bound(std::string_view method) {
    if (!TheBinding().Bound) DebugUtil::LogWarning("there is no phone for {0}", method);
    return TheBinding().Bound;
}

// The phone's answer, or the given value when there is no phone.
template <class T> T Ask(std::string_view method, std::vector<Engine::NativeValue> arguments, const T& otherwise) {
    return Bound(method) ? ValueOr(Call(method, std::move(arguments)), otherwise) : otherwise;
}
bool AskWhether(std::string_view method, std::vector<Engine::NativeValue> arguments = {}) {
    return Ask(method, std::move(arguments), false);
}
int AskNumber(std::string_view method, std::vector<Engine::NativeValue> arguments = {}) {
    return Ask(method, std::move(arguments), -1);
}
std::string AskText(std::string_view method) { return Ask(method, {}, std::string()); }
void Tell(std::string_view method, std::vector<Engine::NativeValue> arguments = {}) {
    if (Bound(method)) Call(method, std::move(arguments));
}

// A failed refresh is only logged: the phone then tells whether the access has expired.
Engine::Pending<> RefreshTwice(Engine::Listener<int> callback) {
    for (int refreshes = 0; refreshes < 2; refreshes++) {
        try {
            co_await Engine::SocialLogin::Current().RefreshToken();
        } catch (const Engine::Error& error) {
            DebugUtil::LogWarning("no new access token: {0}", error.what());
        }
    }
    if (callback) callback(HalvexNativeBridge::isFacebookDataAccessExpired() ? 0 : 1);
}

}  // namespace

const std::string& HalvexNativeBridge::AndroidVersionName() { return TheBinding().VersionName; }
int HalvexNativeBridge::AndroidVersionCode() { return TheBinding().VersionCode; }
const std::string& HalvexNativeBridge::AndroidDeviceType() { return TheBinding().DeviceType; }

int HalvexNativeBridge::GetAndroidSDKVersion() {
    return ValueOr(Engine::NativeBridge::Current().StaticField("android.os.Build$VERSION", "SDK_INT"), -1);
}

ScreenOrientation HalvexNativeBridge::GetScreenOrientation() {
    return Engine::Screen::Width() < Engine::Screen::Height() ? ScreenOrientation::Portrait
                                                              : ScreenOrientation::Landscape;
}

std::string HalvexNativeBridge::getDeivceId() { return AskText("getDeviceId"); }
std::string HalvexNativeBridge::getIMEI() { return AskText("getIMEI"); }
std::string HalvexNativeBridge::getAndroidID() { return AskText("getAndroidID"); }
std::string HalvexNativeBridge::getMacAddress() { return AskText("getMacAddress"); }

bool HalvexNativeBridge::IsAppInstalled(const std::string& packageName) {
    return AskWhether("isAppInstalled", {packageName});
}
bool HalvexNativeBridge::IsFacebookInstalled() { return AskWhether("isFacebookInstalled"); }
void HalvexNativeBridge::OpenFacebookAndroid(const std::string& facebookUrl, const std::string& pageId) {
    Tell("openFacebookPage", {facebookUrl, pageId});
}
void HalvexNativeBridge::OpenTwitterAndroid(const std::string& name, const std::string& pageId) {
    Tell("openTwitterPage", {name, pageId});
}
void HalvexNativeBridge::OpenInstagramAndroid(const std::string& name, const std::string& pageId) {
    Tell("openInstagramPage", {name, pageId});
}
void HalvexNativeBridge::ShowPrivacy(const std::string& title, const std::string& message, const std::string& linkTitle,
                                     const std::string& linkUrl, const std::string& agreeTitle,
                                     const std::string& cancelTitle, const std::string& receiverName) {
    Tell("popupPrivacy", {title, message, linkTitle, linkUrl, agreeTitle, cancelTitle, receiverName});
}
void HalvexNativeBridge::RequestInAppUpdate() { Tell("RequestAppUpdate"); }
bool HalvexNativeBridge::IsUserNotificationEnabled() { return AskWhether("isUserNotificationEnabled"); }
void HalvexNativeBridge::Copy(const std::string& text) { Tell("copy", {text}); }
std::string HalvexNativeBridge::Paste() { return AskText("paste"); }

void HalvexNativeBridge::InitSound(const std::string& path) {
    DebugUtil::Log("JJJJ initing Sound");
    Tell("initSoundPool", {path});
}
int HalvexNativeBridge::LoadSound(const std::string& soundName) { return AskNumber("loadSound", {soundName}); }
int HalvexNativeBridge::PlaySound(const std::string& soundName, bool loop) {
    return AudioManager::SoundClose() ? -1 : AskNumber("playSound", {soundName, loop});
}
void HalvexNativeBridge::StopSound(int soundId) { Tell("stopSound", {soundId}); }
void HalvexNativeBridge::PauseAllSound() { Tell("pauseAllSound"); }
void HalvexNativeBridge::ResumeAllSound() { Tell("resumeAllSound"); }
void HalvexNativeBridge::ReleaseSoundPool() { Tell("releaseSoundPool"); }
void HalvexNativeBridge::TestSound() { Tell("testSound"); }

bool HalvexNativeBridge::FBMessagerShare(const std::string& linkUrl, const std::string& imageUrl,
                                         const std::string& pageId, const std::string& title,
                                         const std::string& subTitle, const std::string& buttonText) {
    return AskWhether("FBMessagerShare", {linkUrl, imageUrl, pageId, title, subTitle, buttonText});
}
bool HalvexNativeBridge::isFaceBookAccessTokenActive() { return AskWhether("isFaceBookAccessTokenActive"); }
bool HalvexNativeBridge::isFacebookDataAccessExpired() { return AskWhether("isFacebookDataAccessExpired"); }

void HalvexNativeBridge::ReauthorizeFacebookDataAccess(Engine::Listener<int> callback) {
    Tell("reauthorizeFacebookDataAccess");
    if (TheBinding().Bound) {
        Engine::Detach(RefreshTwice(std::move(callback)));
    } else {
        Engine::MainThread::Post([callback = std::move(callback)] { callback(0); });
    }
}

void HalvexNativeBridge::RequestAndLoadInterstitialAd() { Tell("requestAndLoadInterstitialAd"); }
bool HalvexNativeBridge::IsInterstitialAdReady() { return AskWhether("isInterstitialAdReady"); }
void HalvexNativeBridge::TryShowInterstitialAd() { Tell("tryShowInterstitialAd"); }

}  // namespace Halvexkit
