#include "kit/runtime/device/SystemInfomation.h"

#include "engine/base/PerWorld.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/StorageUtils.h"

namespace Halvexkit {

namespace {

struct AdvertisingRecord : Engine::Tracked {
    std::string ADID;

    void Take(const Engine::Pending<std::string>& answer) {
        if (answer.Failed()) return;
        ADID = answer.Value();
        DebugUtil::Log("SystemInfomation completed");
    }
};

}  // namespace

const std::string& SystemInfomation::GetADID() { return Engine::PerWorld<AdvertisingRecord>().ADID; }

void SystemInfomation::RequestADID() {
    DebugUtil::Log("Start Runtimeload SystemInfomation");
    Utils::GetADIDByPlatformAsync(Engine::Bind<&AdvertisingRecord::Take>(Engine::PerWorld<AdvertisingRecord>()));
}

}  // namespace Halvexkit
