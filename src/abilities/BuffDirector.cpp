/*
 * Gives buffs to an actor and keeps the list of them in step with the buffs' abilities. The
 * actor's ability director creates the ability of a new buff, which gets its variables and then
 * begins; when it ends, the director's event takes the buff off the list. A buff that is already
 * there is either ended and replaced or stays, perhaps with a new duration.
 */
#include "abilities/BuffDirector.h"

#include <algorithm>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/RowVariables.h"
#include "actors/Actor.h"
#include "data/DataTableSystem.h"

namespace Ashvane {

BuffAbility::BuffAbility(int id) : ID(id), m_Configuration(Table().BuffByID.Find(id)) {}

void BuffAbility::Acquire(AbilityDirector& abilityDirector, IAbilityBehaviour& sourceAbility) {
    if (!IsValid()) return;
    const AbilityTag& source = sourceAbility.Tag();
    m_Ability = abilityDirector.CreateHandler({ID, source.SkillType(), source.GodType()}, sourceAbility.DamageMaker());
    ForEachVariable(*m_Configuration, [&](std::string_view name, float value) { m_Ability.SetVariable(name, value); });
    // Copied after the row's values, so that the source's value wins where both set a variable.
    m_Ability.CopyVariableValueFrom(sourceAbility.Variables());
    AbilityHandler(m_Ability).Acquire();  // the buff's place in the list may change meanwhile
}

BuffDirector::BuffDirector(Actor& owner) : m_Owner(owner) {
    owner.AbilityDirector().OnAbilityDeprive += Engine::Bind<&BuffDirector::OnAbilityDeprive>(*this);
}

void BuffDirector::Acquire(int buffID, IAbilityBehaviour& sourceAbility) {
    const BuffAbility buff(buffID);
    if (!buff.IsValid()) return;
    const auto present = std::ranges::find(m_Buffs, buffID, &BuffAbility::ID);
    if (present != m_Buffs.end()) {
        if (Overlay(*present)) return;
        // Works on a copy, because the entry itself is erased while `Deprive` runs.
        BuffAbility(*present).Deprive();  // `OnAbilityDeprive` removes it from the list
    }
    m_Buffs.push_back(buff);  // listed first, because the buff may give itself again when it begins
    m_Buffs.back().Acquire(m_Owner.AbilityDirector(), sourceAbility);
    std::erase_if(m_Buffs, [](const BuffAbility& listed) { return !listed.IsAlive(); });  // a buff without an ability
}

bool BuffDirector::Overlay(const BuffAbility& present) const {
    switch (present.Configuration()->OverlayType) {
        case Tables::OverlayType::Override:
            return false;
        case Tables::OverlayType::OverlayDuration:
            // With a duration of 5 and a basic duration of 5, the buff gets 10.
            present.OverlayDuration();
            return true;
        case Tables::OverlayType::OverlayLevel:
            present.OverlayLevel();
            return true;
        // Any other type leaves the present buff untouched, and the new gift has no effect.
        default:
            return true;
    }
}

void BuffDirector::OnAbilityDeprive(IAbilityBehaviour& ability) {
    std::erase_if(m_Buffs, [&](const BuffAbility& buff) { return buff.Ability().Ability() == &ability; });
}

}  // namespace Ashvane
