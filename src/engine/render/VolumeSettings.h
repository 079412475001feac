#pragma once

#include "engine/base/Ref.h"
#include "engine/render/PostProfile.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Applies a post-processing profile while it is enabled. The oldest enabled one is used.
class VolumeSettings : public Component {
public:
    Ref<PostProfile> Profile;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
