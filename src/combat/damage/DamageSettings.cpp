/*
 * Chooses the sound, effect and knock-back settings for a hit from authored lists, with fallbacks
 * where no entry fits. Impacts are looked up by the pair of materials, and the effect's scale
 * separately by the taker's body type.
 */
#include "combat/damage/DamageSettings.h"

#include <algorithm>

#include "combat/damage/DescribeDamageEnumerations.h"
#include "data/rows/DescribeEnumerations.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"

DESCRIBE(Ashvane::DamageImpactConfig, (), DamageMaterial, TakerMaterial, Audio, VFX, VFXFollow);
DESCRIBE(Ashvane::DamageImpactConfig::VFXScale, (), Body, Scale);
DESCRIBE(Ashvane::DamageRetreatSetting, (), BodyType, Curve, SpeedLineCoefficient);
DESCRIBE(Ashvane::DamageSettings, (), m_DamageImpactDefaultAudio, m_DamageImpactDefaultVFX, m_DamageImpactVFXScales,
         m_DamageImpactSettings, m_DamageRetreatSettings);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, DamageSettings);

const DamageRetreatSetting& DamageRetreatSetting::Default() {
    // Built on the first call and kept, so the returned reference stays valid.
    static const DamageRetreatSetting setting{Tables::BodyType::Thin, Engine::Curve::EaseInOut(0, 1, 1, 0), 1};
    return setting;
}

DamageImpactSetting DamageSettings::GetDamageImpactSetting(DamageMaterial damageMaterial,
                                                           Tables::BodyMaterial takerMaterial,
                                                           Tables::BodyType takerBodyType) const {
    DamageImpactSetting setting;
    const auto row = std::ranges::find_if(m_DamageImpactSettings, [&](const DamageImpactConfig& config) {
        return config.DamageMaterial == damageMaterial && config.TakerMaterial == takerMaterial;
    });
    // VFXScale isn't listed and therefore keeps its default of 1.
    if (row != m_DamageImpactSettings.end()) setting = {row->Audio, row->VFX, row->VFXFollow};
    // Sound and effect fall back separately: a row with a sound but no effect keeps its sound and
    // gets the default effect.
    if (setting.Audio.empty()) setting.Audio = m_DamageImpactDefaultAudio;
    if (setting.VFX.empty()) setting.VFX = m_DamageImpactDefaultVFX;
    for (const auto& [body, scale] : m_DamageImpactVFXScales) {
        // There is no break, so with scales 1 and 2 for the same body type, 2 is used.
        if (body == takerBodyType) setting.VFXScale = scale;
    }
    return setting;
}

const DamageRetreatSetting& DamageSettings::GetRetreatSetting(Tables::BodyType bodyType) const {
    const auto row = std::ranges::find(m_DamageRetreatSettings, bodyType, &DamageRetreatSetting::BodyType);
    // The fallback's own BodyType is Thin, whatever type was asked for.
    return row != m_DamageRetreatSettings.end() ? *row : DamageRetreatSetting::Default();
}

}  // namespace Ashvane
