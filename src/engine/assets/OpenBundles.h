#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Bundle.h"

namespace Ashvane::Engine {

// The bundles that are open in this world, for the asset store: a second source beside the catalogues.
class OpenBundles {
public:
    struct Piece {
        const Engine::Bundle* Bundle = nullptr;
        const BundleFile::Entry* Entry = nullptr;
    };

    void Add(Bundle& bundle);
    void Remove(const Bundle& bundle);

    std::optional<Piece> Find(std::string_view address) const;
    std::string ShownName(const Piece& piece) const;
    std::optional<std::string> Bytes(const std::string& address) const;  // none: no bundle's asset

    // While an asset loads, names mean what they mean to the bundle that it comes from, if any.
    class Loading {
    public:
        explicit Loading(const Bundle* from);
        ~Loading();
        Loading(const Loading&) = delete;
        Loading& operator=(const Loading&) = delete;
    };
    std::string Resolve(std::string_view name) const;

private:
    std::vector<const Bundle*> m_Open;     // oldest first
    std::vector<const Bundle*> m_Loading;  // innermost last; none for the game's own
    std::map<std::string, Piece, std::less<>> m_Pieces;
    int m_Count = 0;
};

}  // namespace Ashvane::Engine
