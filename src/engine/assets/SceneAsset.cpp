/*
 * Fills a scene from its JSON file. A file that can't be parsed changes nothing; otherwise each
 * object in the list becomes a root, and mistakes are collected in the faults.
 */
#include "engine/assets/SceneAsset.h"

#include "engine/assets/AssetFile.h"
#include "engine/assets/TreeReader.h"

namespace Ashvane::Engine {

void SceneAsset::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    if (faults) return;
    Bare = tree["bare"].Truth();
    const Json& objects = tree["objects"];
    if (!objects.IsArray()) faults.Add(tree, "a scene has a list of \"objects\"");
    TreeReader reader(faults);
    for (const Json& object : objects.Items()) Roots.push_back(reader.Read(object));
}

}  // namespace Ashvane::Engine
