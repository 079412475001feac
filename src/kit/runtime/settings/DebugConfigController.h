/*
 * Declares an asset with a single value, the maximum energy, which is 5 unless the file sets
 * another; code reads it through the shared constant object that Instance returns.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Describe.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Settings for tests by developers.
class DebugConfigController : public Engine::Asset {
public:
    static constexpr const char* DebugConfigControllerPath = "Settings/DebugConfigController";

    static const DebugConfigController& Instance();

    int MaxEnergy() const { return m_MaxEnergy; }

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;

private:
    DESCRIBED(DebugConfigController);

    int m_MaxEnergy = 5;
};

}  // namespace Halvexkit
