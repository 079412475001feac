/*
 * Finds an area hit's centre on the ground: the offset is turned by the caster's yaw, then added
 * to the caster's position.
 */
#include "combat/area/DamageDetector.h"

#include "core/helpers/EngineExtension.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

float DamageDetector::Yaw(const Engine::Transform& caster) { return Engine::ToEuler(caster.Rotation()).y; }

Engine::Vector2 DamageDetector::Center(const Engine::Transform& caster, Engine::Vector2 offset) {
    return EngineExtension::ToFloat2(caster.Position()) + EngineExtension::Rotation(offset, Yaw(caster));
}

}  // namespace Ashvane
