#include "kit/runtime/device/HapticsAndroid.h"

#include <exception>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/device/NativeBridge.h"
#include "kit/runtime/device/DeviceHelper.h"

namespace Halvexkit {

namespace {

constexpr int LastWithoutAmplitudes = 25;  // API level
constexpr int Once = -1;
constexpr std::int64_t UnknownKind = 200;  // milliseconds

struct Pattern {
    std::vector<std::int64_t> Times;  // milliseconds
    std::vector<int> Amplitudes;      // 0 to 255
};

Pattern PatternOf(HapticTypes type) {
    constexpr int light = 20, medium = 40, heavy = 80;  // milliseconds
    constexpr int soft = 40, middle = 120, full = 255;
    switch (type) {
        case HapticTypes::Selection:
            return {{light}, {soft}};
        case HapticTypes::Success:
            return {{0, light, light, heavy}, {0, soft, 0, full}};
        case HapticTypes::Warning:
            return {{0, heavy, light, medium}, {0, full, 0, middle}};
        case HapticTypes::Failure:
            return {{0, medium, light, medium, light, heavy, light, light}, {0, middle, 0, middle, 0, full, 0, soft}};
        case HapticTypes::Light:
            return {{0, light}, {0, soft}};
        case HapticTypes::Medium:
            return {{0, medium}, {0, middle}};
        case HapticTypes::Heavy:
            return {{0, heavy}, {0, full}};
        case HapticTypes::None:
            break;
    }
    return {};
}

std::shared_ptr<Engine::NativeObject> ObjectIn(const Engine::NativeValue& value) {
    const auto* const object = std::get_if<std::shared_ptr<Engine::NativeObject>>(&value);
    return object != nullptr ? *object : nullptr;
}

}  // namespace

bool HapticsAndroid::Init() {
    if (!HapticsBase::Init()) return true;
    try {
        FindVibrator();
        Avaiable = true;
    } catch (const std::exception& error) {
        Engine::Log::Write(Engine::LogLevel::Warning, std::string("cannot init haptics:") + error.what());
        Avaiable = false;
    }
    return true;
}

void HapticsAndroid::FindVibrator() {
    const std::shared_ptr<Engine::NativeObject> activity = Engine::RunningActivity();
    m_SdkVersion = DeviceHelper::MainOSVersion();
    if (activity == nullptr || m_SdkVersion == 0) throw Engine::Error("this is no phone");
    Engine::NativeBridge& bridge = Engine::NativeBridge::Current();
    m_Vibrator = ObjectIn(bridge.Call(*activity, "getSystemService", {std::string("vibrator")}));
    if (m_Vibrator == nullptr) throw Engine::Error("this phone has no vibrator");
}

bool HapticsAndroid::Release() {
    HapticsBase::Release();
    m_SdkVersion = -1;
    m_Vibrator = nullptr;
    Avaiable = false;
    return true;
}

void HapticsAndroid::Vibrate(std::int64_t milliseconds) {
    if (m_Vibrator != nullptr) Engine::NativeBridge::Current().Call(*m_Vibrator, "vibrate", {milliseconds});
}

void HapticsAndroid::Haptics(HapticTypes type) {
    if (type == HapticTypes::None || m_Vibrator == nullptr) return;
    const Pattern pattern = PatternOf(type);
    if (pattern.Times.empty()) return Vibrate(UnknownKind);
    Engine::NativeBridge& bridge = Engine::NativeBridge::Current();
    if (m_SdkVersion > LastWithoutAmplitudes) {
        const Engine::NativeValue effect = bridge.CallStatic("android.os.VibrationEffect", "createWaveform",
                                                             {pattern.Times, pattern.Amplitudes, Once});
        bridge.Call(*m_Vibrator, "vibrate", {effect});
    } else {
        bridge.Call(*m_Vibrator, "vibrate", {pattern.Times, Once});
    }
}

}  // namespace Halvexkit
