#include "combat/area/DamageDetector.h"

#include <algorithm>

#include "core/helpers/EngineExtension.h"

namespace Ashvane {

namespace {

using Circle = CheckBoxUtility::Circle;
using Sector = CheckBoxUtility::Sector;
using Square = CheckBoxUtility::Square;

float Yaw(const Engine::Transform& caster) { return Engine::ToEuler(caster.Rotation()).y; }

Engine::Vector2 Center(const Engine::Transform& caster, Engine::Vector2 offset) {
    return EngineExtension::ToFloat2(caster.Position()) + EngineExtension::Rotation(offset, Yaw(caster));
}

}  // namespace

Circle DamageDetector_Circle::GetChecker(const Engine::Transform& caster, float t, float rangeScale) const {
    return {Center(caster, PositionOffset.Evaluate(t)), Radius.Evaluate(t) * rangeScale};
}

Sector DamageDetector_Sector::GetChecker(const Engine::Transform& caster, float t, float rangeScale) const {
    const auto [from, to] = std::minmax({AngleRange.Start, AngleRange.Evaluate(t)});
    const float yaw = Yaw(caster);
    return {Center(caster, PositionOffset.Evaluate(t)), yaw + from, yaw + to, MinDistance.Evaluate(t) * rangeScale,
            MaxDistance.Evaluate(t) * rangeScale};
}

Sector DamageDetector_SectorFixAngle::GetChecker(const Engine::Transform& caster, float t, float rangeScale) const {
    const float yaw = Yaw(caster), half = std::abs(Angle) / 2;
    return {Center(caster, PositionOffset.Evaluate(t)), yaw - half, yaw + half, MinDistance.Evaluate(t) * rangeScale,
            MaxDistance.Evaluate(t) * rangeScale};
}

Square DamageDetector_Square::GetChecker(const Engine::Transform& caster, float t, float rangeScale) const {
    return {Center(caster, PositionOffset.Evaluate(t)), Yaw(caster), Size.Evaluate(t) * rangeScale};
}

bool DamageDetector_Circle::Detect(const Engine::Transform& caster, float t, float scale, const Circle& taker) const {
    return CheckBoxUtility::CheckCircleAndCircle(GetChecker(caster, t, scale), taker);
}

bool DamageDetector_Sector::Detect(const Engine::Transform& caster, float t, float scale, const Circle& taker) const {
    return CheckBoxUtility::CheckSectorAndCircle(GetChecker(caster, t, scale), taker);
}

bool DamageDetector_SectorFixAngle::Detect(const Engine::Transform& caster, float t, float scale,
                                           const Circle& taker) const {
    return CheckBoxUtility::CheckSectorAndCircle(GetChecker(caster, t, scale), taker);
}

bool DamageDetector_Square::Detect(const Engine::Transform& caster, float t, float scale, const Circle& taker) const {
    return CheckBoxUtility::CheckSquareAndCircle(GetChecker(caster, t, scale), taker);
}

DamageDetectorPreviewer::Agent DamageDetector_Circle::Preview(const Engine::Transform& caster, float t,
                                                              float scale) const {
    return DamageDetectorPreviewer::Draw(GetChecker(caster, t, scale));
}

DamageDetectorPreviewer::Agent DamageDetector_Sector::Preview(const Engine::Transform& caster, float t,
                                                              float scale) const {
    return DamageDetectorPreviewer::Draw(GetChecker(caster, t, scale));
}

DamageDetectorPreviewer::Agent DamageDetector_SectorFixAngle::Preview(const Engine::Transform& caster, float t,
                                                                      float scale) const {
    return DamageDetectorPreviewer::Draw(GetChecker(caster, t, scale));
}

DamageDetectorPreviewer::Agent DamageDetector_Square::Preview(const Engine::Transform& caster, float t,
                                                              float scale) const {
    return DamageDetectorPreviewer::Draw(GetChecker(caster, t, scale));
}

}  // namespace Ashvane
