/*
 * Defines the value types for geometry and colours with their arithmetic. Small operations are
 * constexpr or inline here, longer ones are only declared. The types are plain aggregates that can
 * be built from braces, and their defaults differ in meaning: vectors start at zero, a quaternion
 * as no rotation, a colour as opaque white, and a matrix as all zeros. Equality of vectors,
 * quaternions and colours is tolerant, so it doesn't suit hashing or detecting tiny changes.
 */
#pragma once

#include <cmath>

namespace Ashvane::Engine {

// Left-handed, y up, +z forward, x right. Angles in degrees, lengths in world units, all single precision.

struct Vector2 {
    float x = 0, y = 0;
};
struct Vector3 {
    float x = 0, y = 0, z = 0;
};
struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
};
// The default is the rotation that changes nothing. Rotations are expected to have length 1;
// Inverse and the equality below depend on it.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;
};
// The default, opaque white, is the neutral factor when two colours are multiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
};
struct Rect {
    float X = 0, Y = 0, Width = 0, Height = 0;
};
// Spans Center - Extents to Center + Extents: on one axis, centre 2 and extent 3 reach from -1 to
// 5.
struct Bounds {
    Vector3 Center, Extents;  // Extents: half the size
};
// Starts as all zeros, not as the identity. The matrix product relies on this, since it adds up
// its sums in a new Matrix4.
struct Matrix4 {
    float M[4][4] = {};  // row, column
};

inline constexpr float Pi = 3.14159265358979f;
inline constexpr float DegreesToRadians = Pi / 180;
inline constexpr float RadiansToDegrees = 180 / Pi;

constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
constexpr Vector2 operator*(float s, Vector2 a) { return a * s; }
constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
constexpr Vector2& operator+=(Vector2& a, Vector2 b) { return a = a + b; }
constexpr Vector2& operator-=(Vector2& a, Vector2 b) { return a = a - b; }
constexpr Vector2& operator*=(Vector2& a, float s) { return a = a * s; }

constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
constexpr Vector3 operator*(float s, Vector3 a) { return a * s; }
constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
constexpr Vector3& operator+=(Vector3& a, Vector3 b) { return a = a + b; }
constexpr Vector3& operator-=(Vector3& a, Vector3 b) { return a = a - b; }
constexpr Vector3& operator*=(Vector3& a, float s) { return a = a * s; }

constexpr Vector4 operator+(Vector4 a, Vector4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Vector4 operator-(Vector4 a, Vector4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
constexpr Vector4 operator*(Vector4 a, float s) { return {a.x * s, a.y * s, a.z * s, a.w * s}; }

// Channels aren't clamped, so sums may exceed 1; alpha is added like the others.
constexpr Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
constexpr Color operator*(Color a, float s) { return {a.r * s, a.g * s, a.b * s, a.a * s}; }
constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr float Dot(Vector4 a, Vector4 b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
// For two unit quaternions this is the cosine of half the angle between the rotations, up to its
// sign.
constexpr float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
// The order matters: x cross y gives +z, y cross x gives -z. Parallel vectors give zero.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// Approximate: |a-b|^2 < 1e-10, |dot| > 1 - 1e-6. Compare the fields where exact equality is needed.
constexpr bool operator==(Vector2 a, Vector2 b) { return Dot(a - b, a - b) < 1e-10f; }
// Points less than 1e-5 apart are equal, which isn't transitive: on one axis, 0 equals 0.000008,
// and that equals 0.000016, but 0 doesn't equal 0.000016. A vector with a NaN equals nothing, not
// even itself.
constexpr bool operator==(Vector3 a, Vector3 b) { return Dot(a - b, a - b) < 1e-10f; }
constexpr bool operator==(Vector4 a, Vector4 b) { return Dot(a - b, a - b) < 1e-10f; }
// A quaternion and its negative describe the same rotation, hence the test on both ends. Unit
// rotations up to about 0.16 degrees apart count as equal. An all-zero quaternion has a dot of 0
// and so doesn't even equal itself.
constexpr bool operator==(Quaternion a, Quaternion b) {
    const float dot = Dot(a, b);
    return dot > 1 - 1e-6f || dot < -(1 - 1e-6f);
}
constexpr bool operator==(Color a, Color b) {
    return Dot(Vector4{a.r, a.g, a.b, a.a} - Vector4{b.r, b.g, b.b, b.a},
               Vector4{a.r, a.g, a.b, a.a} - Vector4{b.r, b.g, b.b, b.a}) < 1e-10f;
}

// The squares overflow to infinity for components beyond about 1.8e19.
inline float Length(Vector2 a) { return std::sqrt(Dot(a, a)); }
inline float Length(Vector3 a) { return std::sqrt(Dot(a, a)); }
inline float Distance(Vector2 a, Vector2 b) { return Length(a - b); }
inline float Distance(Vector3 a, Vector3 b) { return Length(a - b); }
Vector2 Normalize(Vector2);  // a length of 1e-5 or less gives zero
Vector3 Normalize(Vector3);  // the same
Quaternion Normalize(Quaternion);
Vector3 ProjectOnPlane(Vector3 vector, Vector3 planeNormal);

// Expects low <= high. NaN fails both comparisons and is returned as it is.
constexpr float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
constexpr int Clamp(int value, int low, int high) { return value < low ? low : value > high ? high : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
// Lerp(2, 10, 0.25) gives 4. At t = 1 the result is a + (b - a), which rounding can keep from
// being exactly b.
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }  // t clamped, here and below
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
// Color has no subtraction, so adding a times -1 stands in for b - a.
constexpr Color Lerp(Color a, Color b, float t) { return a + (b + a * -1.0f) * Clamp01(t); }
float MoveTowards(float current, float target, float maxDelta);
Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta);

bool Approximately(float a, float b);  // |b-a| < max(1e-6 * max(|a|, |b|), 8 * smallest positive float)
float RoundHalfEven(float);
float Angle(Vector3 from, Vector3 to);  // 0 to 180; 0 when either has no length

Quaternion operator*(Quaternion a, Quaternion b);  // first b, then a
Vector3 operator*(Quaternion rotation, Vector3 vector);
// Negating the axis part inverts a rotation only at length 1; nothing here divides by the squared
// length.
constexpr Quaternion Inverse(Quaternion unit) { return {-unit.x, -unit.y, -unit.z, unit.w}; }
Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});  // zero forward gives identity
Quaternion AngleAxis(float degrees, Vector3 axis);                 // about y, angle a faces (sin a, 0, cos a)
Quaternion FromTo(Vector3 from, Vector3 to);                       // the shortest rotation
Quaternion FromEuler(Vector3 degrees);                             // z, then x, then y
Vector3 ToEuler(Quaternion);                                       // read back in [0, 360)
Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees);
float Angle(Quaternion from, Quaternion to);  // degrees, 0 to 180

Matrix4 Identity4();
// Applies b first, then a, so a parent's matrix goes on the left of its child's.
Matrix4 operator*(const Matrix4& a, const Matrix4& b);
// Scales, then rotates, then moves: with scale 2, no rotation and position (1, 0, 0), the point
// (3, 0, 0) goes to (7, 0, 0).
Matrix4 FromPose(Vector3 position, Quaternion rotation, Vector3 scale);
Matrix4 Inverse(const Matrix4&);                   // all zeros when there is none
Vector3 TransformPoint(const Matrix4&, Vector3);   // no perspective division
Vector3 TransformVector(const Matrix4&, Vector3);  // ignores the translation

}  // namespace Ashvane::Engine
