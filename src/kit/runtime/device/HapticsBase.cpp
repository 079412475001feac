#include "kit/runtime/device/HapticsBase.h"

#include <utility>

#include "engine/device/Machine.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

bool HapticsBase::Init() { return !std::exchange(m_Init, true); }

bool HapticsBase::Release() { return std::exchange(m_Init, false); }

void HapticsBase::Vibrate(std::int64_t milliseconds) { Engine::Vibrate(); }

}  // namespace Halvexkit
