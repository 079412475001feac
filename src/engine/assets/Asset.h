#pragma once

#include <string>

#include "engine/base/Tracked.h"
#include "engine/data/Faults.h"

namespace Ashvane::Engine {

class AssetFile;

// Authored data that is loaded by its address. The store owns it, and references to it read as nullptr once its last
// load is released. A class is registered with `Kinds<Asset>` under its catalogue kind. It overrides `Load` unless its
// file is JSON with the described members.
class Asset : public Tracked {
public:
    std::string Name;            // the file's name without suffix
    std::string Address;         // empty for assets made in code
    bool IsNeedMissing = false;  // an asset that it refers to couldn't be loaded, or lacks another one itself

    // Reads the file into the new asset. Any fault makes the load fail, and all faults are logged. The base version
    // reads the described members from JSON.
    virtual void Load(const AssetFile& file, Faults& faults);

    // True: the game changes it while it is loaded, so the next load after its last release reads the file again.
    virtual bool ChangesAtRunTime() const { return false; }

    // Called by its owner: references read as nullptr from now on, until it returns.
    void End() { Forget(); }
    void Return() { Remember(); }
};

}  // namespace Ashvane::Engine
