/*
 * Builds a tree of objects below `object` that follows the nodes of a model with skins or clips.
 * One pass is enough because parents come before their children in Nodes.
 */
#include "engine/assets/JointObjects.h"

#include <memory>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

void AddJoints(const Model& figure, SceneObject& object) {
    if (figure.Skins.empty() && figure.Clips.empty()) return;
    std::vector<SceneObject*> joints(figure.Nodes.size());
    for (std::size_t i = 0; i < joints.size(); i++) {
        const ModelNode& node = figure.Nodes[i];
        if (node.Skin >= 0) continue;  // a skinned mesh is placed by its joints, not by its node
        SceneObject* const parent = node.Parent < 0 ? &object : joints[std::size_t(node.Parent)];
        // A node that was skipped left nullptr here, so its children and their descendants are
        // skipped as well.
        if (parent == nullptr) continue;
        auto joint = std::make_unique<SceneObject>(node.Name);
        joint->Layer = object.Layer;
        joint->GetTransform().SetLocalPose(node.Rest.Position, node.Rest.Rotation, node.Rest.Scale);
        joints[i] = &parent->AddChild(std::move(joint));
    }
}

}  // namespace Ashvane::Engine
