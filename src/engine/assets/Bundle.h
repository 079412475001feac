#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/BundleFile.h"
#include "engine/assets/Held.h"
#include "engine/base/Tracked.h"
#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// A file with many assets. While the bundle is open, they have addresses and are loaded like all others. Assets that
// are still held survive its closing. References of its assets are resolved in the bundle itself, then in the open
// bundles that it needs, then among the game's own assets.
class Bundle : public Tracked {
public:
    using Opened = std::shared_ptr<Bundle>;  // the bundle closes when the last copy ends

    // Gives nullptr when the file is missing, which isn't logged, or faulty, which is.
    static Opened Open(const std::string& path);
    static Opened OpenBytes(std::string bytes, std::string_view shownName);
    static Pending<Opened> OpenAsync(std::string path);  // reads on another thread

    Bundle(BundleFile file, std::string shownName);
    ~Bundle() override;
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    const std::string& Name() const { return m_File.Name; }
    std::vector<std::string> Addresses() const;

    // The address of the asset with this name and exactly this class (any class for `Asset`); "" when there is none.
    // The name may include the suffix; case is ignored.
    template <class T> std::string AddressOf(std::string_view name) const { return AddressOf(name, typeid(T)); }
    template <class T> Held<T> Load(std::string_view name) const {
        const std::string address = AddressOf<T>(name);
        return address.empty() ? Held<T>() : Held<T>::Now(address);
    }

    std::string AddressOf(std::string_view name, const std::type_info& kind) const;

    using Choice = std::function<bool(const Asset&)>;  // gets an empty asset of the candidate's class
    std::string AddressOf(std::string_view name, const Choice& isWanted) const;

private:
    friend class OpenBundles;

    std::string AddressOf(const BundleFile::Entry& entry) const;

    const BundleFile m_File;
    const std::string m_ShownName;
    int m_Number = 0;  // part of its addresses: an older bundle of the same name may still have held assets
};

}  // namespace Ashvane::Engine
