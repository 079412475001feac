#include "engine/assets/Asset.h"

#include "engine/assets/AssetFile.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

void Asset::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    if (faults) return;
    const Json &kind = tree["kind"], &expected = file.Entry()["kind"];
    if (!kind.IsNull() && !expected.IsNull() && kind != expected) {
        return faults.Add(kind, "the catalogue says " + expected.Text());
    }
    Kinds<Asset>::Of(*this)->Read(tree, *this, faults, Fit::Content);
}

}  // namespace Ashvane::Engine
