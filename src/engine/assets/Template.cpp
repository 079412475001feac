/*
 * Reads a template's file into its unwoken original, and names a root without a name after the
 * asset.
 */
#include "engine/assets/Template.h"

#include "engine/assets/AssetFile.h"
#include "engine/assets/TreeReader.h"

namespace Ashvane::Engine {

void Template::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    if (faults) return;
    m_Original = TreeReader(faults).Read(tree);
    if (m_Original->Name.empty()) m_Original->Name = Name;
}

}  // namespace Ashvane::Engine
