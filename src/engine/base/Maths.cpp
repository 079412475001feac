/*
 * Implements the longer vector, number and matrix functions. Inputs that would lead to a division
 * by zero, such as a zero normal or a singular matrix, get a fixed result instead. Matrices act on
 * column vectors: the translation is in the last column, and in a product the right factor applies
 * first.
 */
#include "engine/base/Maths.h"

#include <algorithm>
#include <cstring>
#include <glm/mat4x4.hpp>
#include <glm/matrix.hpp>
#include <limits>

namespace Ashvane::Engine {

Vector2 Normalize(Vector2 vector) {
    const float length = Length(vector);
    return length > 1e-5f ? vector / length : Vector2{};
}

Vector3 Normalize(Vector3 vector) {
    const float length = Length(vector);
    return length > 1e-5f ? vector / length : Vector3{};
}

// The normal needn't have length 1, since its squared length is divided out. With a normal of
// almost no length the vector comes back unchanged.
Vector3 ProjectOnPlane(Vector3 vector, Vector3 planeNormal) {
    const float square = Dot(planeNormal, planeNormal);
    if (square < std::numeric_limits<float>::min()) return vector;
    return vector - planeNormal * (Dot(vector, planeNormal) / square);
}

float MoveTowards(float current, float target, float maxDelta) {
    // Returning the target itself prevents overshooting: with steps of 1 towards 5, 2 becomes 3,
    // and 4.5 becomes 5.
    if (std::abs(target - current) <= maxDelta) return target;
    return current + std::copysign(maxDelta, target - current);
}

Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta) {
    const Vector3 way = target - current;
    const float distance = Length(way);
    // The test for 0 matters when maxDelta is negative: the first test then fails, and the
    // division below would be by zero.
    if (distance <= maxDelta || distance == 0) return target;
    return current + way * (maxDelta / distance);
}

bool Approximately(float a, float b) {
    // For 1000 and 1000.0005 the limit is 0.001, so they match. The tiny second limit lets two
    // zeros match, which the strict comparison would otherwise refuse.
    const float relative = 1e-6f * std::max(std::abs(a), std::abs(b));
    return std::abs(b - a) < std::max(relative, 8 * std::numeric_limits<float>::denorm_min());
}

// Follows the floating-point rounding mode, which by default takes halves to the even neighbour:
// 2.5 gives 2, 3.5 gives 4.
float RoundHalfEven(float value) { return std::nearbyint(value); }

// Both arguments carry the same factor, the product of the lengths, so neither vector has to be
// normalized. Unlike an arc cosine, this stays precise near 0 and 180 degrees.
float Angle(Vector3 from, Vector3 to) { return std::atan2(Length(Cross(from, to)), Dot(from, to)) * RadiansToDegrees; }

Matrix4 Identity4() { return {{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}}; }

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 product;
    for (int row = 0; row < 4; row++) {
        for (int column = 0; column < 4; column++) {
            for (int i = 0; i < 4; i++) product.M[row][column] += a.M[row][i] * b.M[i][column];
        }
    }
    return product;
}

// Each of the first three columns is a scaled axis after the rotation.
Matrix4 FromPose(Vector3 position, Quaternion rotation, Vector3 scale) {
    const Vector3 x = rotation * Vector3{scale.x, 0, 0};
    const Vector3 y = rotation * Vector3{0, scale.y, 0};
    const Vector3 z = rotation * Vector3{0, 0, scale.z};
    return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}, {0, 0, 0, 1}}};
}

Matrix4 Inverse(const Matrix4& matrix) {
    // GLM stores columns, Matrix4 rows; the inverse of a transposed matrix is the transposed inverse.
    glm::mat4 transposed;
    static_assert(sizeof transposed == sizeof matrix.M);
    std::memcpy(&transposed, matrix.M, sizeof matrix.M);
    const float determinant = glm::determinant(transposed);
    // A determinant that overflowed or is NaN counts as having no inverse, too.
    if (determinant == 0 || !std::isfinite(determinant)) return {};
    const glm::mat4 inverse = glm::inverse(transposed);
    Matrix4 result;
    std::memcpy(result.M, &inverse, sizeof result.M);
    return result;
}

Vector3 TransformPoint(const Matrix4& matrix, Vector3 point) {
    return TransformVector(matrix, point) + Vector3{matrix.M[0][3], matrix.M[1][3], matrix.M[2][3]};
}

Vector3 TransformVector(const Matrix4& matrix, Vector3 vector) {
    const auto& m = matrix.M;
    return {m[0][0] * vector.x + m[0][1] * vector.y + m[0][2] * vector.z,
            m[1][0] * vector.x + m[1][1] * vector.y + m[1][2] * vector.z,
            m[2][0] * vector.x + m[2][1] * vector.y + m[2][2] * vector.z};
}

}  // namespace Ashvane::Engine
