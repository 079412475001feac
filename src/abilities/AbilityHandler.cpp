#include "abilities/AbilityHandler.h"

#include "abilities/AbilityTag.h"
#include "abilities/IAbilityBehaviour.h"

namespace Ashvane {

AbilityTag AbilityHandler::Tag() const { return m_Ability != nullptr ? m_Ability->Tag() : AbilityTag(); }

bool AbilityHandler::IsInDamageDetector(const IDamageTaker& target) const {
    return m_Ability != nullptr && m_Ability->IsInDamageDetector(target);
}

}  // namespace Ashvane
