#include "engine/assets/Asset.h"

#include "engine/assets/AssetFile.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

void Asset::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    if (faults) return;
    Kinds<Asset>::Of(*this)->Read(tree, *this, faults, Fit::Content);
}

}  // namespace Ashvane::Engine
