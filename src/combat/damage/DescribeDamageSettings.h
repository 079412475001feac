/*
 * Lists by name the fields of the damage settings and their nested types for `DESCRIBE`; a field
 * added to one of these structs is described only once it is listed here too.
 */
#pragma once

#include "combat/damage/DamageSettings.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "data/rows/DescribeEnumerations.h"

DESCRIBE(Ashvane::DamageImpactConfig, (), DamageMaterial, TakerMaterial, Audio, VFX, VFXFollow);
DESCRIBE(Ashvane::DamageImpactConfig::VFXScale, (), Body, Scale);
DESCRIBE(Ashvane::DamageRetreatSetting, (), BodyType, Curve, SpeedLineCoefficient);
DESCRIBE(Ashvane::DamageSettings, (), m_DamageImpactDefaultAudio, m_DamageImpactDefaultVFX, m_DamageImpactVFXScales,
         m_DamageImpactSettings, m_DamageRetreatSettings);
