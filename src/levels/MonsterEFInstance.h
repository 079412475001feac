#pragma once

#include <string>
#include <vector>

#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// An effect around a monster, as large as its body. Its objects are used again.
class MonsterEFInstance : public Engine::Component {
public:
    struct AudioInfo {
        float Delay = 0;  // seconds
        std::string Audio;
        float Volume = 0;
    };

    Engine::Ref<Engine::SceneObject> EFObject;                        // what is scaled
    Engine::Vector2 ThinScale{1, 1}, MidScale{1, 1}, FatScale{1, 1};  // over the ground; it stays as high as it is
    float Duration = 1;                                               // seconds
    std::vector<AudioInfo> ActiveAudios, DestroyAudios;               // when it is shown, and when it goes

    void SetBodyType(Tables::BodyType bodyType);
    void Destroy();

protected:
    void OnEnable() override;
};

}  // namespace Ashvane
