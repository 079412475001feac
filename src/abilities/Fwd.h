#pragma once

namespace Ashvane {

class AbilityAsset;
class AbilityCatalogue;
class AbilityDirector;
class IAbilityBehaviour;
class Variable;
class VariableContainer;
struct VariableDefine;

}  // namespace Ashvane
