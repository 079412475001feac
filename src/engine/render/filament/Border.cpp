/*
 * Rewrites matrices as sixteen floats, column by column, on request mirrored in x.
 */
#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

MatrixColumns InColumns(const Matrix4& matrix) {
    MatrixColumns columns;
    for (std::size_t row = 0; row < 4; row++) {
        for (std::size_t column = 0; column < 4; column++) columns[column * 4 + row] = matrix.M[row][column];
    }
    return columns;
}

MatrixColumns Mirrored(const Matrix4& matrix) {
    MatrixColumns columns = InColumns(matrix);
    // Mirroring both sides negates row 0 and column 0; index 0 lies in both and keeps its sign.
    for (const std::size_t turned : {1, 2, 3, 4, 8, 12}) columns[turned] = -columns[turned];
    return columns;
}

}  // namespace Ashvane::Engine
