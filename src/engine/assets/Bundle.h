#pragma once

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

// Assets that come in one file. While it is open they have addresses like all others, and are loaded, instantiated and
// held in the same ways. Closing it leaves alone what is held. What its assets refer to is looked for in the bundle,
// in the open ones that it needs, and then among the game's own assets.
class Bundle : public Tracked {
public:
    using Opened = std::shared_ptr<Bundle>;  // closed with the last one

    // None when there is no such file, or, which is logged, when it isn't sound.
    static Opened Open(const std::string& path);
    static Opened OpenBytes(std::string bytes, std::string_view shownName);
    static Pending<Opened> OpenAsync(std::string path);  // reads on another thread

    Bundle(BundleFile file, std::string shownName);
    ~Bundle() override;
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    const std::string& Name() const { return m_File.Name; }
    std::vector<std::string> Addresses() const;

    // The asset of this name and exactly this class, or of any for `Asset`; empty when there is none. The name may have
    // its suffix; its case doesn't count.
    template <class T> std::string AddressOf(std::string_view name) const { return AddressOf(name, typeid(T)); }
    template <class T> Held<T> Load(std::string_view name) const {
        const std::string address = AddressOf<T>(name);
        return address.empty() ? Held<T>() : Held<T>::Now(address);
    }

    std::string AddressOf(std::string_view name, const std::type_info& kind) const;

private:
    friend class OpenBundles;

    std::string AddressOf(const BundleFile::Entry& entry) const;

    const BundleFile m_File;
    const std::string m_ShownName;
    int m_Number = 0;  // tells it from an older one of its name, whose assets may still be held
};

}  // namespace Ashvane::Engine
