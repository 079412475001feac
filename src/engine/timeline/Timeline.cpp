/*
 * Turns a timeline's file into the template of an object: the entries of the file become its
 * player component, except "objects", which become its children.
 */
#include "engine/timeline/Timeline.h"

#include "engine/assets/AssetFile.h"
#include "engine/assets/TreeReader.h"

namespace Ashvane::Engine {

void Timeline::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    if (faults) return;
    Json player = Json::Object({{"kind", "TimelinePlayer"}});
    for (const auto& [name, value] : tree.Members()) {
        if (name != "objects") player.Set(name, value);
    }
    for (const Json& output : tree["outputs"].Items()) {
        for (const Json& clip : output["clips"].Items()) {
            // Holds excludes the end, so a clip from 2 to 2 would hold no time and never play.
            if (clip["Duration"].Number() <= 0) faults.Add(clip, "a clip needs a Duration");
        }
    }
    const Json root =
        Json::Object({{"name", Name}, {"components", Json::Array({std::move(player)})}, {"children", tree["objects"]}});
    SetOriginal(TreeReader(faults).Read(root));
}

}  // namespace Ashvane::Engine
