/*
 * Declares types without defining them, so that headers can name them in pointers, references and
 * signatures.
 */
#pragma once

namespace Ashvane::Engine {

class Curve;
class Error;
class Pattern;
class RandomSource;
class Tracked;
class WorldState;
template <class T> class Ref;
template <class T> class Lease;
template <class... A> class Listener;
template <class... A> class Event;
struct Vector2;
struct Vector3;
struct Vector4;
struct Quaternion;
struct Color;
struct Rect;
struct Bounds;
struct Matrix4;
// Already usable by value, since a scoped enum is an `int` unless declared otherwise.
enum class LogLevel;

}  // namespace Ashvane::Engine
