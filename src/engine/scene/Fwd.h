/*
 * Lets headers name the scene classes without including their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class Collider;
class Component;
class Scene;
class SceneObject;
class Transform;

}  // namespace Ashvane::Engine
