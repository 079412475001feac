/*
 * Forward declarations let headers name the loop's types without their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class Clocks;
class Routine;
class RoutineHandle;
class Wait;
class WallClock;
struct Nothing;
template <class T> class Pending;
template <class T> class Promise;

}  // namespace Ashvane::Engine
