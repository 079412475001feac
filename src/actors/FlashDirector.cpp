/*
 * Makes an actor flash by writing a colour and an intensity to its materials in each frame. A hit
 * first waits for the curves that all actors share, then picks those for its kind of actor and
 * starts a task that follows them over game time. An actor has one flash at a time: a new one
 * interrupts the one before.
 */
#include "actors/FlashDirector.h"

#include <cmath>

#include "actors/PlayerActor.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/assets/CurveScriptObject.h"
#include "core/time/Task.h"
#include "effects/ShaderDefine.h"
#include "engine/loop/Time.h"
#include "engine/render/Material.h"

namespace Ashvane {

// The flash curves of all actors: intensity for heroes and for monsters, then glow for heroes and for monsters.
struct SharedFlashCurves {
    // Requested when the object is created. Flashes wait for this one request, and the destructor
    // releases it.
    Engine::Request<CurveScriptObject> Loading =
        AddressableUtility::LoadObject<CurveScriptObject>(AddressDefine::FlashCurve);

    ~SharedFlashCurves() { AddressableUtility::Release(Loading); }
};

namespace {

template <class T> void Write(const Actor& actor, int property, T value) {
    for (const auto& material : actor.Materials) {
        if (material) material->Set(property, value);
    }
}

}  // namespace

FlashDirector::FlashDirector(Actor& owner) : m_Owner(owner) {
    owner.OnRealDead += Engine::Bind<&FlashDirector::OnDeadEnd>(*this);
}

void FlashDirector::Flash(FlashType type) {
    if (type == FlashType::Gethit) Engine::Detach(FlashByHit(this));
}

Engine::Pending<> FlashDirector::FlashByHit(Engine::Ref<FlashDirector> self) {
    const CurveScriptObject* const curves = co_await Engine::PerWorld<SharedFlashCurves>().Loading.Pended();
    // The actor may have gone while the curves were loading, so the reference is tested before it
    // is used.
    if (!self || curves == nullptr) co_return;
    const std::size_t kind = dynamic_cast<const PlayerActor*>(&self->m_Owner) != nullptr ? 0 : 1;
    // Heroes use curves 0 and 2, monsters 1 and 3. `at` throws if the asset holds fewer.
    self->Flash(curves->Curve.at(kind), FlashType::Gethit, curves->Curve.at(kind + 2));
}

void FlashDirector::Flash(const Engine::Curve& animationCurve, FlashType type, const Engine::Curve& hdrAnimationCurve) {
    constexpr Engine::Color red{191 / 255.0f, 61 / 255.0f, 65 / 255.0f, 1}, white;
    Flash(animationCurve, type == FlashType::Gethit ? red : white, hdrAnimationCurve);
}

void FlashDirector::Flash(const Engine::Curve& animationCurve, Engine::Color flashColor,
                          const Engine::Curve& hdrAnimationCurve) {
    Stop();
    m_FlashTask = Task::Create(Run(this, animationCurve, flashColor, hdrAnimationCurve));
}

void FlashDirector::Stop() {
    if (m_FlashTask != nullptr) m_FlashTask->Interrupt();
    m_FlashTask = nullptr;
}

Engine::Routine FlashDirector::Run(Engine::Ref<FlashDirector> self, Engine::Curve intensity, Engine::Color color,
                                   Engine::Curve glow) {
    if (self) Write(self->m_Owner, ShaderDefine::WarningColor, color);
    // The intensity curve alone sets the length, so a longer glow curve is cut off.
    for (float t = 0; self && t < intensity.LastTime();) {
        t += Engine::Time::Delta();
        const bool begun = t >= intensity.FirstTime();
        Write(self->m_Owner, ShaderDefine::WarningIntensity, begun ? intensity(t) : 0);
        if (begun && glow.KeyCount() > 0) {
            // The glow is an exponent of 2: 0 leaves the colour as it is, 1 doubles it and 2 makes
            // it four times as bright.
            Write(self->m_Owner, ShaderDefine::WarningColor, color * std::exp2(glow(t)));
        }
        co_yield Engine::Wait::Frame();
    }
    if (!self) co_return;
    // The curve needn't end at 0, and without this the actor would keep its tint.
    Write(self->m_Owner, ShaderDefine::WarningIntensity, 0.0f);
    self->m_FlashTask = nullptr;
}

}  // namespace Ashvane
