#pragma once

#include <vector>

#include "core/events/NiceDelegate.h"
#include "engine/assets/AssetAddress.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Stands on every effect's template. It knows how long the effect lasts, how it fades and how it sounds.
class VFXInstance : public Engine::Component {
public:
    struct AudioInfo {
        float Delay = 0;  // seconds
        Engine::AssetAddress Audio;
        float Volume = 0;
        bool Loop = false;       // until the effect ends
        float LoopInterval = 0;  // seconds from one to the next; 0: without a gap

        void Play(VFXInstance& vfx) const;

    private:
        void PlayNow(VFXInstance* vfx) const;  // none: it has ended during the delay
    };

    float LifeTime = -1;       // seconds; not above 0: until somebody releases it
    float DestroyTime = 0;     // seconds it fades when released
    bool UseAnimator = false;  // it fades by the trigger "Disappear", not by making no more particles
    std::vector<AudioInfo> ActiveAudios, DestroyAudios;  // when it is shown, when it fades

    bool DontAutoRelease = false;  // its owner releases it
    NiceDelegate<> OnEnd;          // once, when it isn't shown any more

    bool IsEnd() const { return LifeTime <= m_Timer; }
    bool IsFading() const { return m_Fading; }
    void BeginDestroy();  // it fades until its system takes it back
    void PlayAudio(const std::vector<AudioInfo>& audioInfos);

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    struct Layer {
        Engine::ParticleSystem* Particles;
        bool Emission;  // as authored
    };
    std::vector<Layer> m_Layers;
    std::vector<Engine::Trail*> m_Trails;
    float m_Timer = 0;  // seconds since it was shown
    bool m_Fading = false;
};

}  // namespace Ashvane
