#pragma once

#include <memory>

#include "actors/Fwd.h"
#include "core/Fwd.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/loop/Pending.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Makes an actor's body flash: red for hits, and for skills as they are authored.
class FlashDirector : public Engine::Tracked {
public:
    enum class FlashType { Attack, Gethit };

    explicit FlashDirector(Actor& owner);

    void Flash(FlashType type);  // with the curves that all actors share; only `Gethit` has some
    // The second curve brightens the colour: a value of n multiplies it by 2^n.
    void Flash(const Engine::Curve& animationCurve, FlashType type, const Engine::Curve& hdrAnimationCurve = {});
    void Flash(const Engine::Curve& animationCurve, Engine::Color flashColor,
               const Engine::Curve& hdrAnimationCurve = {});

private:
    static Engine::Pending<> FlashByHit(Engine::Ref<FlashDirector> self);
    static Engine::Routine Run(Engine::Ref<FlashDirector> self, Engine::Curve intensity, Engine::Color color,
                               Engine::Curve glow);

    void OnDeadEnd(Actor&) { Stop(); }
    void Stop();

    Actor& m_Owner;
    std::shared_ptr<Task> m_FlashTask;  // none while the actor doesn't flash
};

}  // namespace Ashvane
