#pragma once

#include "engine/base/Ref.h"
#include "engine/render/PostProfile.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// The profile that counts while this is enabled.
class VolumeSettings : public Component {
public:
    Ref<PostProfile> Profile;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
