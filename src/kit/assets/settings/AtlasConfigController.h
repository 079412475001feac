#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// An atlas in two sizes.
struct AtlasPathNode {
    std::string AtlasName, HdPath, SdPath;  // "Common", "SpriteAtlas/Hd/Common", "SpriteAtlas/Sd/Common"
};

// Where the atlases lie: "Settings/AtlasConfigController.json" of the built-in resources.
class AtlasConfigController : public Engine::Asset {
public:
    static constexpr const char* AtlasConfigPath = "Settings/AtlasConfigController";

    static const AtlasConfigController& Instance();

    std::vector<AtlasPathNode> AtlasPathNodeList;

    const AtlasPathNode* GetAtlasPath(std::string_view atlasName) const;  // of the name's last part

    // Makes the list from the files below a folder "Export/SpriteAtlas", which it names in the log. For tools.
    void ParseAtlasPath(const std::string& dataFolder);

    std::string Text() const;  // as the file has it

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;

private:
    void SearchDirectory(const std::string& root, const std::string& folder);  // its own files first
    void AddAtlasPathNode(const std::string& relativePath);
};

}  // namespace Halvexkit::Asset
