#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/behaviour/Blackboard.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

class Json;

// A behaviour tree as authored. It never runs itself; its owners have copies.
class TreeAsset : public Asset {
public:
    struct Handler {
        std::string Event;
        std::unique_ptr<TreeNode> Root;
    };
    struct OwnComponent {
        std::string Variable, Kind;
    };

    Blackboard Variables;                     // as they are at first
    std::vector<OwnComponent> OwnComponents;  // variables that name a component of the tree's object
    std::unique_ptr<TreeNode> Root;
    std::vector<Handler> Handlers;

    void Load(const AssetFile& file, Faults& faults) override;
    void Read(const Json& tree, Faults& faults);

private:
    void AddVariable(const std::string& name, const std::string& type);
};

}  // namespace Ashvane::Engine
