/*
 * Plays the sounds and effects of an actor's steps, hits and death. The speed lines of a death are
 * drawn by a task, frame by frame, while a DeathSpeedLineEnd waits for the end of the death
 * animation to stop the task and wipe the lines.
 */
#include "actors/ActorConfiguration.h"

#include <memory>

#include "actors/Actor.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::ActorConfiguration, (), HurtAudios, DeathAudios, LeftFootAudio, RightFootAudio, FootVFX, SmokeDelay,
         DeathSpeedLine);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, ActorConfiguration);

namespace {

// The arguments are taken by value because the routine goes on after its caller has returned.
Engine::Routine DrawSpeedLine(Engine::Ref<Actor> actor, Engine::Vector3 direction, Engine::Curve intensity,
                              float start) {
    // Ends when the actor is gone or the curve has run out: with the default curve, a start at 5.0
    // s draws until 5.2 s. The last intensity drawn stays until HideSpeedLine.
    while (actor && Engine::Time::Now() - start < intensity.LastTime()) {
        actor->ShowSpeedLine(direction, intensity(Engine::Time::Now() - start));
        co_yield Engine::Wait::Frame();
    }
}

}  // namespace

// Ends the speed lines when the death animation ends.
class DeathSpeedLineEnd : public Engine::Tracked, public std::enable_shared_from_this<DeathSpeedLineEnd> {
public:
    explicit DeathSpeedLineEnd(std::shared_ptr<Task> line) : m_Line(std::move(line)) {}

    void OnDeadAnimationEnd(Actor& actor) {
        // Keeps this object alive: removing the listener may drop the last other reference to it
        // while the method is still running.
        const auto self = shared_from_this();
        actor.OnDeadAnimationEnd -= Engine::Bind<&DeathSpeedLineEnd::OnDeadAnimationEnd>(self);
        // Interrupted before the lines are hidden, or the task could draw them again in a later
        // frame.
        m_Line->Interrupt();
        actor.HideSpeedLine();
    }

private:
    std::shared_ptr<Task> m_Line;
};

void ActorConfiguration::PlayRandom(const std::vector<Engine::AddressOf<Engine::AudioClip>>& audios) {
    // An empty list has no index to draw, so the actor stays silent.
    if (audios.empty()) return;
    SystemController::AudioSystem->Play2DSound(audios[Engine::Random::Int(0, int(audios.size()))]);
}

void ActorConfiguration::PlayFoot(const Actor& actor, const std::string& audio, TransformSlot foot) const {
    SystemController::AudioSystem->Play2DSound(audio);
    // Checked after the sound, so steps without an effect can still be heard.
    if (FootVFX.empty()) return;
    Engine::Detach(SystemController::VFXSystem->GetInstance(FootVFX, actor.SlotPoint().GetSlotPosition(foot),
                                                            actor.Rotation(), 1));
}

void ActorConfiguration::PlayDeathSpeedLine(Actor& actor, Engine::Vector3 direction) const {
    // A curve with fewer than two keys has no course over time, so no task is started.
    if (DeathSpeedLine.KeyCount() <= 1) return;
    const auto end = std::make_shared<DeathSpeedLineEnd>(
        Task::Create(DrawSpeedLine(&actor, direction, DeathSpeedLine, Engine::Time::Now())));
    // The delegate takes over the ownership of the object, as the local pointer ends with this
    // method.
    actor.OnDeadAnimationEnd += Engine::Bind<&DeathSpeedLineEnd::OnDeadAnimationEnd>(end);
}

}  // namespace Ashvane
