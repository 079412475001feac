#pragma once

#include "engine/assets/Template.h"

namespace Ashvane::Engine {

// An authored timeline. An instance is an object with a `TimelinePlayer`; below it stand the objects that the file
// brings along.
class Timeline : public Template {
public:
    void Load(const AssetFile& file, Faults& faults) override;
};

}  // namespace Ashvane::Engine
