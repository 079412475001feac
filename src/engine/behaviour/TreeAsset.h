#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/behaviour/Blackboard.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

class Json;

// An authored behaviour tree. Each TreeOwner runs its own copy.
class TreeAsset : public Asset {
public:
    struct Handler {
        std::string Event;
        std::unique_ptr<TreeNode> Root;
    };
    struct OwnComponent {
        std::string Variable, Kind;
    };

    Blackboard Variables;                     // initial values
    std::vector<OwnComponent> OwnComponents;  // variables that name a component of the tree's object
    std::unique_ptr<TreeNode> Root;
    std::vector<Handler> Handlers;

    void Load(const AssetFile& file, Faults& faults) override;
    void Read(const Json& tree, Faults& faults);

private:
    bool AddVariable(const std::string& name, const std::string& type);  // false: there is no such type
};

}  // namespace Ashvane::Engine
