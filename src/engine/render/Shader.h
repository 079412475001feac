#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

Color ToLinear(Color srgb);  // parts above 1 stay in proportion; alpha is no colour
Color ToSrgb(Color linear);

// Values that hold for everything drawn. Ids are NameHash of the property's name.
namespace Shader {

void SetGlobal(int property, float value);
void SetGlobal(int property, Color value);
void SetGlobal(int property, const Matrix4& value);

float GlobalNumber(int property);  // what was never set is 0
Color GlobalColor(int property);
Matrix4 GlobalMatrix(int property);
bool HasGlobal(int property);

}  // namespace Shader

}  // namespace Ashvane::Engine
