#pragma once

#include "variables/Fwd.h"  // for `VariableContainer`, which holds the variables of abilities

namespace Ashvane {

class AbilityAction;
class AbilityAsset;
class AbilityBehaviour;
class AbilityCatalogue;
class AbilityDirector;
class AbilityHandler;
class AbilityPassivity;
class AbilityTag;
class BuffDirector;
class DashDirector;
class GodWishDirector;
class GodlikeDirector;
class IAbilityBehaviour;
class SkillAbility;
class SkillDirector;
struct AbilityDescriptor;

namespace Gameplay {
class GodWishAbility;
}

}  // namespace Ashvane
