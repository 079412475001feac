#pragma once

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
class Variable;
class VariableContainer;
struct VariableDefine;

}  // namespace Ashvane
