/*
 * Declares data types so that headers can name them without their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class Copies;
class Json;
struct Faults;
enum class Fit;
template <class T> struct Form;
template <class Base> class Kinds;
template <class K, class V> class OrderedMap;

}  // namespace Ashvane::Engine
