#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

Color ToLinear(Color srgb);  // channels above 1 keep their proportion; alpha stays as it is
Color ToSrgb(Color linear);

// Global shader values. Ids are NameHash of the property's name.
namespace Shader {

void SetGlobal(int property, float value);
void SetGlobal(int property, Color value);
void SetGlobal(int property, const Matrix4& value);

float GlobalNumber(int property);  // 0 when it was never set
Matrix4 GlobalMatrix(int property);
bool HasGlobal(int property);

}  // namespace Shader

}  // namespace Ashvane::Engine
