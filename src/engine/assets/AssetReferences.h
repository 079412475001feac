#pragma once

#include <concepts>

#include "engine/assets/AssetAddress.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentNotes.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Read.h"

namespace Ashvane::Engine {

namespace Detail {

// Resolves a name in the asset that is being loaded to an address. In an asset of a bundle, names refer to that
// bundle's assets first. `isWanted` gets an empty asset of the candidate's class.
std::string FindNamed(std::string_view name, bool (*isWanted)(const Asset&));
template <class T> std::string FindNamed(std::string_view name) {
    return FindNamed(name, [](const Asset& one) { return dynamic_cast<const T*>(&one) != nullptr; });
}

}  // namespace Detail

// The asset that the one being loaded refers to by `name`. It stays loaded as long as its owner. nullptr when it is
// missing, which is logged, or of another class, which is a fault of `from`.
template <std::derived_from<Asset> T> T* HoldNamed(std::string_view name, const Json& from, Faults& faults) {
    Asset* const asset = PerWorld<AssetStore>().HoldForLoading(Detail::FindNamed<T>(name), from.Where());
    T* const wanted = dynamic_cast<T*>(asset);
    if (asset != nullptr && wanted == nullptr) {
        faults.Add(from, "\"" + asset->Address + "\" is no " + ReadableName(typeid(T).name()));
    }
    return wanted;
}

// Written as the asset's address.
template <std::derived_from<Asset> T> struct Form<Ref<T>> {
    static void Read(const Json& from, Ref<T>& into, Faults& faults, Fit) {
        into = from.IsNull() ? nullptr : HoldNamed<T>(from.ValueText(), from, faults);
    }
    static Json Write(const Ref<T>& from) { return from ? Json(from->Address) : Json(); }
};

template <> struct Form<AssetAddress> {
    static void Read(const Json& from, AssetAddress& into, Faults& faults, Fit) {
        ReadValue(from, into, faults);
        if (into.empty()) return;
        AssetStore& store = PerWorld<AssetStore>();
        const std::string address = Detail::FindNamed<Asset>(into);
        if (address == into) return store.Expect(address, from.Where());
        // An asset of a bundle is loaded now, since its bundle may be closed when it is needed.
        if (const Asset* const asset = store.HoldForLoading(address, from.Where())) into = asset->Address;
    }
    static Json Write(const AssetAddress& from) { return Json(std::string(from)); }
};

template <class T> struct Form<AddressOf<T>> {
    static void Read(const Json& from, AddressOf<T>& into, Faults& faults, Fit fit) {
        Form<AssetAddress>::Read(from, into, faults, fit);
        ContentNotes& notes = PerWorld<ContentNotes>();
        if (!notes.AreTaken || into.empty()) return;
        const std::string place = from.Where();  // empty for the copy of an object whose file was read before
        if (!place.empty()) notes.Names.push_back({into, place, &typeid(T)});
    }
    static Json Write(const AddressOf<T>& from) { return Form<AssetAddress>::Write(from); }
};

}  // namespace Ashvane::Engine
