#pragma once

#include <memory>
#include <string>
#include <vector>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityBehaviour.h"
#include "abilities/kinds/IAbilityOfBuff.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "core/pools/Pinned.h"
#include "core/time/Timer.h"
#include "effects/Fwd.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetAddress.h"
#include "engine/loop/Pending.h"
#include "variables/Variable.h"

namespace Ashvane {

// The authored side of an ability that lasts for a time. It may show an effect on its owner meanwhile.
class TimedAbilityAsset : public AbilityAsset {
public:
    Engine::AddressOf<VFXInstance> VFX;
    Engine::Vector3 VFXOffset;  // offset from the owner, in the world's axes
    Variable Duration = -1;     // seconds; the ability never ends with a negative duration
    std::vector<std::unique_ptr<AbilityPassivity>> Passivity;
};

// A running ability of this kind: from its acquisition until its time is over or it is deprived.
class TimedAbility : public AbilityBehaviour,
                     public IAbilityOfBuff,
                     public ITimerIntervalListener,
                     public ITimerEndListener {
public:
    float BasicDuration() const final { return m_BasicDuration; }
    float Duration() const final { return m_Timer.Duration(); }
    void SetDuration(float duration) final { m_Timer.SetDuration(duration); }
    float Time() const final { return m_Timer.Time(); }
    float NormalizedTime() const final { return m_Timer.NormalizedTime(); }

    void OnDeprive() override;

    float Interval() const override { return 0; }  // 0: no intervals
    bool TriggerWhenStart() const override { return false; }
    void OnInterval() override {}
    void OnEnd() override { DepriveSelf(); }

protected:
    explicit TimedAbility(TimerUpdater updater = TimerUpdater::Update) : m_Timer(*this, updater, Timer::MinDuration) {}

    void EnablePassivity();
    float ReadDuration();  // also sets the basic duration
    void StartTimer();     // runs for the basic duration
    void ShowEffect();

private:
    const TimedAbilityAsset& Asset() const { return static_cast<const TimedAbilityAsset&>(AbilityAsset()); }
    static Engine::Pending<> LoadEffect(Pinned<TimedAbility> ability);

    Timer m_Timer;
    float m_BasicDuration = 0;
    Engine::Lease<VFXInstance> m_VFX;
};

}  // namespace Ashvane
