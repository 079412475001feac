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

// The paths of the atlases: "Settings/AtlasConfigController.json" of the built-in resources.
class AtlasConfigController : public Engine::Asset {
public:
    static constexpr const char* AtlasConfigPath = "Settings/AtlasConfigController";

    static const AtlasConfigController& Instance();

    std::vector<AtlasPathNode> AtlasPathNodeList;

    const AtlasPathNode* GetAtlasPath(std::string_view atlasName) const;  // uses only the last part of the name

    // Makes the list from the files below a folder "Export/SpriteAtlas" and logs the folder. For tools.
    void ParseAtlasPath(const std::string& dataFolder);

    std::string Text() const;  // in the format of the file

    void Load(const Engine::AssetFile& file, Engine::Faults& faults) override;

private:
    void SearchDirectory(const std::string& root, const std::string& folder);  // files of the folder itself first
    void AddAtlasPathNode(const std::string& relativePath);
};

}  // namespace Halvexkit::Asset
