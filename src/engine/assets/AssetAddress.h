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

// The same for an asset of class T, or a template with a component T at its root: `AddressOf<VFXInstance>`. Content
// that names another asset there is reported by its check.
template <class T> class AddressOf : public AssetAddress {
public:
    using AssetAddress::AssetAddress;
};

// Include `AssetReferences.h` to describe a class with such members.
template <> struct Form<AssetAddress>;

}  // namespace Ashvane::Engine
