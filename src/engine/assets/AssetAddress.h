#pragma once

#include <string>

#include "engine/data/Fwd.h"

namespace Ashvane::Engine {

// An authored address of something that is loaded when it is needed, such as an effect. When the catalogue doesn't know
// it, the log says so as soon as it is read (`AssetReferences.h`), not only when somebody misses it.
class AssetAddress : public std::string {
public:
    using std::string::string;
    AssetAddress(std::string text) : std::string(std::move(text)) {}
};

template <> struct Form<AssetAddress>;  // whoever describes a class with one includes `AssetReferences.h`

}  // namespace Ashvane::Engine
