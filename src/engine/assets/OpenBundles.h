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
    // None when it isn't an asset of an open bundle.
    std::optional<std::string> Bytes(const std::string& address) const;

    // While this exists, names are resolved for an asset of the bundle `from`, or of the game when nullptr.
    class Loading {
    public:
        explicit Loading(const Bundle* from);
        ~Loading();
        Loading(const Loading&) = delete;
        Loading& operator=(const Loading&) = delete;
    };
    std::string Resolve(std::string_view name, const Bundle::Choice& isWanted) const;

private:
    std::vector<const Bundle*> m_Open;  // oldest first
    // Bundles of the assets being loaded, innermost last; nullptr for the game's own assets.
    std::vector<const Bundle*> m_Loading;
    std::map<std::string, Piece, std::less<>> m_Pieces;
    int m_Count = 0;
};

}  // namespace Ashvane::Engine
