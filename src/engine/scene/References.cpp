/*
 * Resolves references between objects while their trees are being read, and writes an object's
 * path for the reverse way. The open trees form a stack that `Find` searches from the last entered
 * to the first. Reported mistakes are remembered by their text until the last tree is left, so
 * repeats stay silent.
 */
#include "engine/scene/References.h"

#include <algorithm>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

SceneObject* TreesBeingRead::Find(const Json& path, Faults& faults) {
    const std::string text = path.ValueText();
    for (std::size_t i = m_Trees.size(); i-- > 0;) {
        SceneObject* const root = m_Trees[i].Root;
        if (text == ".") return root;
        if (SceneObject* found = root->Child(text)) return found;
        // A text with "/" counts as a path and isn't tried as a name at any depth.
        if (text.find('/') != std::string::npos) continue;
        if (SceneObject* found = root->Find(text)) return found;
    }
    Tell(path, "no object of this tree has the path \"" + text + "\"", faults);
    return nullptr;
}

void TreesBeingRead::Leave() {
    m_Trees.pop_back();
    if (m_Trees.empty()) m_Told.clear();
}

void TreesBeingRead::TellMissing(const Json& at, const SceneObject& object, const std::string& component,
                                 Faults& faults) {
    Tell(at, "\"" + object.Name + "\" has no " + component, faults);
}

void TreesBeingRead::Tell(const Json& at, const std::string& mistake, Faults& faults) {
    if (std::ranges::all_of(m_Trees, &Tree::IsWhole) && m_Told.insert(mistake).second) faults.Add(at, mistake);
}

SceneObject* FindInTree(const Json& path, Faults& faults) { return PerWorld<TreesBeingRead>().Find(path, faults); }

std::string PathInTree(const SceneObject& object) {
    const SceneObject* const parent = object.Parent();
    if (parent == nullptr) return ".";
    const std::string above = PathInTree(*parent);
    // The root's own name is left out: Lamp in Room below the root gives "Room/Lamp", the form
    // that `Child` follows.
    return above == "." ? object.Name : above + "/" + object.Name;
}

}  // namespace Ashvane::Engine
