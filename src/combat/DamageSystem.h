#pragma once

#include <string_view>

#include "combat/damage/DamageResult.h"
#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// Applies all hits of the game.
class DamageSystem : public SystemBase {
public:
    static constexpr std::string_view DamageSettingsAddress = "DamageSettings";
    using OnMadeDamage = Engine::Listener<const DamageResult&>;

    const DamageSettings* Settings() const { return m_Settings.Get(); }  // nullptr until they are loaded

    // Returns false, without any effect, when the maker can't deal damage, there is none, or the taker refuses it.
    // Otherwise it shows the impact, notifies the maker and `onMadeDamage`, and then lets the taker handle the damage.
    static bool ApplyDamage(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info,
                            const OnMadeDamage& onMadeDamage = {});
    // Starts an area hit, which ends by itself. The listener is called for each of its hits.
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
