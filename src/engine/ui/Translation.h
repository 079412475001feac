#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/assets/Asset.h"

namespace Ashvane::Engine {

// The texts of one language by their English form, in which all content is written.
class Translation : public Asset {
public:
    // The language of all texts from now on; the address of an asset. English when there is none.
    static void Use(std::string_view language);
    // The text in the player's language, or the text itself when that has no other. Valid until the next `Use`.
    static std::string_view Of(std::string_view english);

    void Load(const AssetFile& file, Faults& faults) override;

    std::map<std::string, std::string, std::less<>> ByEnglish;
};

}  // namespace Ashvane::Engine
