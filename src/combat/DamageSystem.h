#pragma once

#include <string_view>

#include "combat/damage/DamageResult.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// The one way that every hit takes.
class DamageSystem : public SystemBase {
public:
    static constexpr std::string_view DamageSettingsAddress = "DamageSettings";
    using OnMadeDamage = Engine::Listener<const DamageResult&>;

    const DamageSettings* Settings() const { return m_Settings.Get(); }  // none until some frames after the start

    // False: the maker can't, there is no damage, or the taker refuses; then nothing has happened at all. Otherwise the
    // impact is seen and heard, maker and caller are told, and the taker suffers what his own rules make of it.
    static bool ApplyDamage(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info,
                            const OnMadeDamage& onMadeDamage = {});
    // Starts an area hit, which ends by itself. The listener hears of each hit it makes.
    static DamageDetectorHandler& ActiveDamageDetector(const DamageDetectorOrder& order, const DamageDetector& detector,
                                                       OnMadeDamage onMadeDamage = {});

protected:
    void Start() override;

private:
    void KeepSettings(DamageSettings* settings);
    void PlayDamageEffect(const IDamageTaker& taker, const DamageInfo& info);

    Engine::Held<DamageSettings> m_Settings;
};

}  // namespace Ashvane
