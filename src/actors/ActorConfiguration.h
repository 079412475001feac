#pragma once

#include <string>
#include <vector>

#include "actors/Fwd.h"
#include "actors/SlotPoint.h"
#include "effects/Fwd.h"
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// Sounds and effects of one kind of actor: hits, death, steps.
class ActorConfiguration : public Engine::Asset {
public:
    std::vector<Engine::AddressOf<Engine::AudioClip>> HurtAudios, DeathAudios;  // one of them is played, at random
    Engine::AddressOf<Engine::AudioClip> LeftFootAudio, RightFootAudio;
    Engine::AddressOf<VFXInstance> FootVFX;
    float SmokeDelay = 0;  // seconds from the death of a monster to the smoke in which it vanishes
    Engine::Curve DeathSpeedLine = Engine::Curve::EaseInOut(0, 1, 0.2f, 0);  // intensity over seconds

    void PlayRandomHurtAudio() const { PlayRandom(HurtAudios); }
    void PlayRandomDeathAudio() const { PlayRandom(DeathAudios); }
    void PlayLeftFoot(const Actor& actor) const { PlayFoot(actor, LeftFootAudio, TransformSlot::LeftFoot); }
    void PlayRightFoot(const Actor& actor) const { PlayFoot(actor, RightFootAudio, TransformSlot::RightFoot); }
    void PlayDeathSpeedLine(Actor& actor, Engine::Vector3 direction) const;  // until the death animation ends

private:
    static void PlayRandom(const std::vector<Engine::AddressOf<Engine::AudioClip>>& audios);
    void PlayFoot(const Actor& actor, const std::string& audio, TransformSlot foot) const;
};

}  // namespace Ashvane
