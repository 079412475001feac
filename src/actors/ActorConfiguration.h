#pragma once

#include <string>
#include <vector>

#include "actors/Fwd.h"
#include "actors/SlotPoint.h"
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// How a kind of creature sounds, steps and falls.
class ActorConfiguration : public Engine::Asset {
public:
    std::vector<Engine::AssetAddress> HurtAudios, DeathAudios;  // one is drawn each time
    Engine::AssetAddress LeftFootAudio, RightFootAudio, FootVFX;
    Engine::Curve DeathSpeedLine = Engine::Curve::EaseInOut(0, 1, 0.2f, 0);  // its intensity, over seconds

    void PlayRandomHurtAudio() const { PlayRandom(HurtAudios); }
    void PlayRandomDeathAudio() const { PlayRandom(DeathAudios); }
    void PlayLeftFoot(const Actor& actor) const { PlayFoot(actor, LeftFootAudio, TransformSlot::LeftFoot); }
    void PlayRightFoot(const Actor& actor) const { PlayFoot(actor, RightFootAudio, TransformSlot::RightFoot); }
    void PlayDeathSpeedLine(Actor& actor, Engine::Vector3 direction) const;  // until his death animation ends

private:
    static void PlayRandom(const std::vector<Engine::AssetAddress>& audios);
    void PlayFoot(const Actor& actor, const std::string& audio, TransformSlot foot) const;
};

}  // namespace Ashvane
