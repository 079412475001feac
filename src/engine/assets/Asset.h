#pragma once

#include <string>

#include "engine/base/Tracked.h"
#include "engine/data/Faults.h"

namespace Ashvane::Engine {

class AssetFile;

// Something authored, reached by its address. The store owns it and ends it when its last load is released.
// A class is registered with `Kinds<Asset>` under its catalogue kind. One that isn't a described record reads itself.
class Asset : public Tracked {
public:
    std::string Name;     // the file's name without suffix
    std::string Address;  // empty for assets made in code

    // Fills the new asset. With faults it doesn't load, and its owner hears of all of them.
    // Unless overridden: the file is JSON that holds the described members.
    virtual void Load(const AssetFile& file, Faults& faults);

    void End() { Forget(); }  // for its owner: references read none from here on
};

}  // namespace Ashvane::Engine
