/*
 * Lets headers name the variable types without including their definitions.
 */
#pragma once

namespace Ashvane {

class Variable;
class VariableContainer;
struct VariableDefine;

}  // namespace Ashvane
