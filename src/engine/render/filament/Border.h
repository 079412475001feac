#pragma once

#include <array>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Conversion to Filament's right-handed world, which mirrors x. Meshes need none: their data already has the
// right-handed axes of their files.
using MatrixColumns = std::array<float, 16>;  // a matrix in column-major order
MatrixColumns Mirrored(const Matrix4& matrix);
MatrixColumns InColumns(const Matrix4& matrix);  // for matrices that already have the file's axes
constexpr Vector3 Mirrored(Vector3 position) { return {-position.x, position.y, position.z}; }

}  // namespace Ashvane::Engine
