#pragma once

#include <vector>

#include "core/events/NiceDelegate.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// The root component of every effect template: how long the effect lasts, how it fades, and its sounds.
class VFXInstance : public Engine::Component {
public:
    struct AudioInfo {
        float Delay = 0;  // seconds
        Engine::AddressOf<Engine::AudioClip> Audio;
        float Volume = 0;
        bool Loop = false;       // repeats until the effect ends
        float LoopInterval = 0;  // seconds from one start to the next; 0: the clip loops without a gap

        void Play(VFXInstance& vfx) const;

    private:
        // nullptr when the effect ended during the delay: loops aren't played then.
        void PlayNow(VFXInstance* vfx) const;
    };

    float LifeTime = -1;    // seconds; with 0 or less, the effect lasts until it is released
    float DestroyTime = 0;  // seconds that the effect fades after its release
    // Fades by the animator's trigger "Disappear" instead of stopping the emission of particles.
    bool UseAnimator = false;
    std::vector<AudioInfo> ActiveAudios, DestroyAudios;  // played when the effect appears, and when it starts to fade

    bool DontAutoRelease = false;  // set by an owner that releases the effect itself
    NiceDelegate<> OnEnd;          // raised once, when the effect disappears

    bool IsEnd() const { return LifeTime <= m_Timer; }
    bool IsFading() const { return m_Fading; }
    void BeginDestroy();  // starts the fade; `VFXSystem` calls it
    void PlayAudio(const std::vector<AudioInfo>& audioInfos);

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    struct Layer {
        Engine::ParticleSystem* Particles;
        bool Emission;  // the authored value
    };
    std::vector<Layer> m_Layers;
    std::vector<Engine::Trail*> m_Trails;
    float m_Timer = 0;  // seconds since the effect appeared
    bool m_Fading = false;
};

}  // namespace Ashvane
