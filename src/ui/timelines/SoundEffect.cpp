#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/timeline/DescribeTimeline.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

// A clip that plays a sound. A looping sound stops with the clip, any other plays to its end.
class SoundEffect : public Engine::TimelineClip, public Engine::Tracked {
public:
    Engine::Ref<Engine::AudioClip> Audio;
    float Volume = 1;
    bool Loop = false;

    void OnPlay(Engine::TimelinePlayer&) override {
        m_Wanted = true;
        Engine::Listener<AudioElement&> keep;
        if (Loop) keep = Engine::Bind<&SoundEffect::Keep>(*this);
        if (Audio) SystemController::AudioSystem->Play2DSound(Audio->Address, keep, Loop, Volume);
    }
    void OnStop(Engine::TimelinePlayer&) override {
        m_Wanted = false;
        if (m_Playing) m_Playing->Stop();
    }
    ~SoundEffect() override {
        if (m_Playing) m_Playing->Stop();
    }

private:
    void Keep(AudioElement& element) {
        if (m_Wanted) {
            m_Playing = &element;
        } else {
            element.Stop();  // the clip ended before its sound was loaded
        }
    }

    Engine::Lease<AudioElement> m_Playing;  // only for looping sounds
    bool m_Wanted = false;
};

DESCRIBE(SoundEffect, (Engine::TimelineClip), Audio, Volume, Loop);

CONTENT_KIND(Engine::TimelineClip, SoundEffect);

}  // namespace Ashvane
