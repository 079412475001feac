#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class DrawList;

// One layer of an effect, with one picture. Starts when it is enabled. Each particle changes from the first size to the
// second and fades out in the second half of its life. The object's scale applies to everything.
class ParticleSystem : public Component {
public:
    Ref<Sprite> Picture;
    Color Tint;
    Vector2 Size{1, 1};  // world units, at the beginning and at the end
    float Life = 1;      // seconds
    int Count = 0;       // particles at the start; they move with the object
    float Rate = 0;      // particles a second; they don't follow the object, unless Local is set
    bool Local = false;  // all particles move with the object
    float Area = 0;      // particles begin within this distance ...
    float Speed = 0;     // ... and move outwards,
    float Ahead = 0;     // towards the object's front,
    float Rise = 0;      // upwards,
    float Fall = 0;      // and downwards faster by this every second
    // Pictures lie on the ground, with their top towards the object's front; otherwise they face the camera.
    bool Flat = false;

    bool Emission = true;  // whether new particles begin
    float SimulationSpeed = 1;

    void Play();  // from the start
    void Stop();  // existing particles live on until their end

    void Advance(float seconds);
    void Fill(DrawList& paint, Quaternion camera) const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Particle {
        Vector3 Begin, Outwards;  // in world space, or relative to the object
        float Age = 0;
        bool Follows = false;
    };
    void Begin(bool follows, float age);
    // A random number from 0 to 1, from a generator of its own, so that effects don't change the game's random draws.
    float Chance();

    std::vector<Particle> m_Particles;
    bool m_Playing = false;
    float m_Due = 0;  // particles that are due, with fractions
    unsigned m_Chances = 0;
};

}  // namespace Ashvane::Engine
