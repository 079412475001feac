#pragma once

#include <string>

#include "engine/data/Fwd.h"

namespace Ashvane::Engine {

// The address of an asset that is loaded only when it is needed, such as an effect. An unknown address is logged when
// the field is read (`AssetReferences.h`), not only at the first use.
class AssetAddress : public std::string {
public:
    using std::string::string;
    AssetAddress(std::string text) : std::string(std::move(text)) {}
};

template <> struct Form<AssetAddress>;  // include `AssetReferences.h` to describe a class with such a member

}  // namespace Ashvane::Engine
