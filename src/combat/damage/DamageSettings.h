#pragma once

#include <string_view>
#include <vector>

#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"
#include "effects/Fwd.h"
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Curve.h"
#include "engine/data/Describe.h"

namespace Ashvane {

struct DamageImpactSetting {      // sound and effect of a hit
    std::string_view Audio, VFX;  // addresses
    bool VFXFollow = false;       // the effect moves with the taker
    float VFXScale = 1;
};

struct DamageImpactConfig {
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Tables::BodyMaterial TakerMaterial = Tables::BodyMaterial::None;
    Engine::AddressOf<Engine::AudioClip> Audio;  // empty: the default sound
    Engine::AddressOf<VFXInstance> VFX;          // empty: the default effect
    bool VFXFollow = false;

    struct VFXScale {
        Tables::BodyType Body = Tables::BodyType::Thin;
        float Scale = 0;
    };
};

struct DamageRetreatSetting {  // how a knock-back proceeds
    Tables::BodyType BodyType = Tables::BodyType::Thin;
    Engine::Curve Curve;  // factor on the speed over normalized time
    float SpeedLineCoefficient = 0;

    static const DamageRetreatSetting& Default();
};

// Settings that depend on the materials of a hit and its target: `SystemController::DamageSystem->Settings()`.
class DamageSettings : public Engine::Asset {
public:
    DamageImpactSetting GetDamageImpactSetting(DamageMaterial damageMaterial, Tables::BodyMaterial takerMaterial,
                                               Tables::BodyType takerBodyType) const;
    const DamageRetreatSetting& GetRetreatSetting(Tables::BodyType bodyType) const;

private:
    DESCRIBED(DamageSettings);

    Engine::AddressOf<Engine::AudioClip> m_DamageImpactDefaultAudio;
    Engine::AddressOf<VFXInstance> m_DamageImpactDefaultVFX;
    std::vector<DamageImpactConfig::VFXScale> m_DamageImpactVFXScales;  // the last entry for a body type is used
    std::vector<DamageImpactConfig> m_DamageImpactSettings;     // the first entry for a pair of materials is used
    std::vector<DamageRetreatSetting> m_DamageRetreatSettings;  // the first entry for a body type is used
};

}  // namespace Ashvane
