/*
 * Judges the device when the component wakes, keeps the answer per world, and derives the frame
 * rate and the atlas size of ResourcesManager from it.
 */
#include "kit/assets/loading/QualityManager.h"

#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/device/Machine.h"
#include "engine/loop/Time.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Quality {

namespace {

struct Power {
    bool IsSDTexture = false;
};

// 0 means that the device doesn't know the value, which doesn't count as weak.
bool IsBelow(int fact, int least) { return fact != 0 && fact < least; }

// One low value is enough: 1200 MHz with 4000 MB is weak, and so is an unknown speed with 1100 MB.
bool IsWeakPhone(const Engine::DeviceFacts& facts) {
    return facts.System.starts_with("Android") &&
           (IsBelow(facts.ProcessorMegahertz, 1250) || IsBelow(facts.MemoryMegabytes, 1200));
}

}  // namespace

void QualityManager::MatchQuality() {
    // A reference into the world's state, through which IsLowPowerDevice sees the result. Nothing
    // here sets it back to false.
    bool& isWeak = Engine::PerWorld<Power>().IsSDTexture;
    if (IsWeakPhone(Engine::Facts())) {
        isWeak = true;
        DebugUtil::LogWarning("安卓选择低清模式");
    }
    Engine::Time::SetTargetFrameRate(isWeak ? 30 : 60);
    Asset::ResourcesManager::Instance().UseSDAtlas(isWeak);
}

bool QualityManager::IsLowPowerDevice() { return Engine::PerWorld<Power>().IsSDTexture; }

}  // namespace Halvexkit::Quality

namespace Ashvane {

using Halvexkit::Quality::QualityManager;
CONTENT_KIND(Engine::Component, QualityManager);

}  // namespace Ashvane
