#pragma once

#include "engine/assets/Template.h"

namespace Ashvane::Engine {

// An authored timeline. An instance is an object with a `TimelinePlayer`, with the timeline's own objects below it.
class Timeline : public Template {
public:
    void Load(const AssetFile& file, Faults& faults) override;
};

}  // namespace Ashvane::Engine
