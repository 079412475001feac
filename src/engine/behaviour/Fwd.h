/*
 * Declares the behaviour types for headers that need only pointers or references to them.
 */
#pragma once

namespace Ashvane::Engine {

class Blackboard;
class TreeAsset;
class TreeNode;
class TreeOwner;
template <class Agent> class ActionTask;
template <class Agent> class ConditionTask;
template <class T> class Bound;

}  // namespace Ashvane::Engine
