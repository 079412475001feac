#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class DrawList;

// One layer of an effect, made of one picture. Starts when it is enabled. Each particle goes from the first size to the
// second and fades in the second half of its life; the object's scale stretches all.
class ParticleSystem : public Component {
public:
    Ref<Sprite> Picture;
    Color Tint;
    Vector2 Size{1, 1};  // world units, at the beginning and at the end
    float Life = 1;      // seconds
    int Count = 0;       // at once when it starts; these move with the object
    float Rate = 0;      // a second; these stay where they began, unless they are local
    bool Local = false;  // all move with the object
    float Area = 0;      // they begin within this distance ...
    float Speed = 0;     // ... and fly outwards,
    float Rise = 0;      // upwards,
    float Fall = 0;      // and downwards faster by this every second
    bool Flat = false;   // lies on the ground, the picture's top ahead; else it faces the camera

    bool Emission = true;  // whether new ones begin
    float SimulationSpeed = 1;

    void Play();  // from the start
    void Stop();  // what flies ends by itself

    void Advance(float seconds);
    void Fill(DrawList& paint, Quaternion camera) const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Particle {
        Vector3 Begin, Outwards;  // in the room, or relative to the object
        float Age = 0;
        bool Follows = false;
    };
    void Begin(bool follows, float age);
    float Chance();  // 0 to 1, the same for the same system: looks never disturb the game's own draws

    std::vector<Particle> m_Particles;
    bool m_Playing = false;
    float m_Due = 0;  // particles, in parts of one
    unsigned m_Chances = 0;
};

}  // namespace Ashvane::Engine
