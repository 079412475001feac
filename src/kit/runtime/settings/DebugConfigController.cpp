/*
 * Loads the developers' test settings as a built-in asset: Instance fetches it through
 * BuiltInSettings, and Load reads the file's tree into the object, passing on any faults.
 */
#include "kit/runtime/settings/DebugConfigController.h"

#include "engine/assets/AssetFile.h"
#include "engine/data/Read.h"
#include "kit/runtime/settings/BuiltInSettings.h"

DESCRIBE(Halvexkit::DebugConfigController, (), m_MaxEnergy);

namespace Halvexkit {

const DebugConfigController& DebugConfigController::Instance() {
    return BuiltInSettings<DebugConfigController>(DebugConfigControllerPath);
}

void DebugConfigController::Load(const Engine::AssetFile& file, Engine::Faults& faults) {
    Engine::Read(file.Tree(faults), *this, faults);
}

}  // namespace Halvexkit
