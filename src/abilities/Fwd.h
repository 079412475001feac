#pragma once

namespace Ashvane {

class AbilityCatalogue;
class IAbilityBehaviour;
class Variable;
class VariableContainer;
struct VariableDefine;

}  // namespace Ashvane
