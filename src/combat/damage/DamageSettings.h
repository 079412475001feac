#pragma once

#include <string_view>
#include <vector>

#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/base/Curve.h"
#include "engine/data/Describe.h"

namespace Ashvane {

struct DamageImpactSetting {      // what is heard and seen of a hit
    std::string_view Audio, VFX;  // addresses
    bool VFXFollow = false;       // the effect moves with whoever was hit
    float VFXScale = 1;
};

struct DamageImpactConfig {
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Tables::BodyMaterial TakerMaterial = Tables::BodyMaterial::None;
    Engine::AssetAddress Audio, VFX;  // empty: the default ones
    bool VFXFollow = false;

    struct VFXScale {
        Tables::BodyType Body = Tables::BodyType::Thin;
        float Scale = 0;
    };
};

struct DamageRetreatSetting {  // how a knock-back feels
    Tables::BodyType BodyType = Tables::BodyType::Thin;
    Engine::Curve Curve;  // factor of the speed over its normalized time
    float SpeedLineCoefficient = 0;

    static const DamageRetreatSetting& Default();
};

// What follows from what a hit is made of and what it meets. `SystemController::DamageSystem->Settings()`.
class DamageSettings : public Engine::Asset {
public:
    DamageImpactSetting GetDamageImpactSetting(DamageMaterial damageMaterial, Tables::BodyMaterial takerMaterial,
                                               Tables::BodyType takerBodyType) const;
    const DamageRetreatSetting& GetRetreatSetting(Tables::BodyType bodyType) const;

private:
    DESCRIBED(DamageSettings);

    Engine::AssetAddress m_DamageImpactDefaultAudio, m_DamageImpactDefaultVFX;
    std::vector<DamageImpactConfig::VFXScale> m_DamageImpactVFXScales;  // the last one of a body counts
    std::vector<DamageImpactConfig> m_DamageImpactSettings;             // the first one of two materials counts
    std::vector<DamageRetreatSetting> m_DamageRetreatSettings;          // the first one of a body counts
};

}  // namespace Ashvane
