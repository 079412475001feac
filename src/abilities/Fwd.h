#pragma once

#include "variables/Fwd.h"  // abilities are made of them

namespace Ashvane {

class AbilityAsset;
class AbilityCatalogue;
class AbilityDirector;
class AbilityHandler;
class AbilityTag;
class BuffDirector;
class DashDirector;
class GodWishDirector;
class GodlikeDirector;
class IAbilityBehaviour;
class SkillAbility;
class SkillDirector;

}  // namespace Ashvane
