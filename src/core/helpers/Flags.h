/*
 * Gives bit operators to the enumerations that opt in through `IsFlags`; for other types the
 * concept rules these templates out.
 */
#pragma once

#include <type_traits>

namespace Ashvane {

// Enumerations whose members are bits: `template <> inline constexpr bool IsFlags<DamageTag> = true;`
template <class E> inline constexpr bool IsFlags = false;

template <class E>
concept Flags = IsFlags<E>;

template <Flags E> constexpr E operator|(E a, E b) { return E(int(a) | int(b)); }
template <Flags E> constexpr E operator&(E a, E b) { return E(int(a) & int(b)); }
template <Flags E> constexpr E operator~(E a) { return E(~int(a)); }
template <Flags E> constexpr E& operator|=(E& a, E b) { return a = a | b; }
template <Flags E> constexpr E& operator&=(E& a, E b) { return a = a & b; }

// Wanted 6 fits flags 7 but not 4, since 4 & 6 is 4. A wanted value of 0 always fits.
template <Flags E> constexpr bool HasAll(E flags, E wanted) { return (flags & wanted) == wanted; }

}  // namespace Ashvane
