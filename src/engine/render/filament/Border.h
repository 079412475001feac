#pragma once

#include <array>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Filament's world is right-handed: x is mirrored on the way there, and models keep the axes of their files.
using MatrixColumns = std::array<float, 16>;  // a matrix, column after column
MatrixColumns Mirrored(const Matrix4& matrix);
MatrixColumns InColumns(const Matrix4& matrix);  // of what already has the file's axes
constexpr Vector3 Mirrored(Vector3 position) { return {-position.x, position.y, position.z}; }

}  // namespace Ashvane::Engine
