#include "kit/assets/loading/QualityManager.h"

#include "engine/base/PerWorld.h"
#include "engine/device/Machine.h"
#include "engine/loop/Time.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Quality {

namespace {

struct Power {
    bool IsSDTexture = false;
};

// A fact that the device doesn't tell is 0, and says nothing.
bool IsBelow(int fact, int least) { return fact != 0 && fact < least; }

}  // namespace

void QualityManager::MatchQuality() {
    const Engine::DeviceFacts& facts = Engine::Facts();
    bool& isWeak = Engine::PerWorld<Power>().IsSDTexture;
    if (IsBelow(facts.ProcessorMegahertz, 1250) || IsBelow(facts.MemoryMegabytes, 1200)) {
        isWeak = true;
        DebugUtil::LogWarning("安卓选择低清模式");
    }
    Engine::Time::SetTargetFrameRate(isWeak ? 30 : 60);
    Asset::ResourcesManager::Instance().UseSDAtlas(isWeak);
}

bool QualityManager::IsLowPowerDevice() { return Engine::PerWorld<Power>().IsSDTexture; }

}  // namespace Halvexkit::Quality
