#include "kit/runtime/device/HapticsManager.h"

#include <memory>

#include "engine/base/PerWorld.h"
#include "kit/runtime/device/HapticsAndroid.h"

namespace Halvexkit {

namespace {

struct State {
    bool Active = false;
    std::unique_ptr<HapticsBase> Handler;
};

State& TheState() { return Engine::PerWorld<State>(); }

}  // namespace

void HapticsManager::Init() {
    SetActive(true);
    Handler().Init();
}

void HapticsManager::Release() { Handler().Release(); }

void HapticsManager::Vibrate(std::int64_t milliseconds) {
    if (Active()) Handler().Vibrate(milliseconds);
}

void HapticsManager::Haptics(HapticTypes type) {
    if (Active()) Handler().Haptics(type);
}

bool HapticsManager::Active() { return TheState().Active; }

void HapticsManager::SetActive(bool active) { TheState().Active = active; }

bool HapticsManager::Avaiable() { return TheState().Handler != nullptr && TheState().Handler->Avaiable; }

HapticsBase& HapticsManager::Handler() {
    std::unique_ptr<HapticsBase>& handler = TheState().Handler;
    if (handler == nullptr) handler = std::make_unique<HapticsAndroid>();
    return *handler;
}

}  // namespace Halvexkit
