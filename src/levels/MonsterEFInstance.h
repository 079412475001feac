#pragma once

#include <string>
#include <vector>

#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// An effect around a monster, scaled to the size of its body. Its objects are pooled.
class MonsterEFInstance : public Engine::Component {
public:
    struct AudioInfo {
        float Delay = 0;  // seconds
        std::string Audio;
        float Volume = 0;
    };

    Engine::Ref<Engine::SceneObject> EFObject;                        // the object that is scaled
    Engine::Vector2 ThinScale{1, 1}, MidScale{1, 1}, FatScale{1, 1};  // horizontal scale; the height doesn't change
    float Duration = 1;                                               // seconds
    std::vector<AudioInfo> ActiveAudios, DestroyAudios;  // sounds for the beginning and the end of the effect

    void SetBodyType(Tables::BodyType bodyType);
    void Destroy();

protected:
    void OnEnable() override;
};

}  // namespace Ashvane
