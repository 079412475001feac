#pragma once

#include "engine/animation/Tinted.h"
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane::Engine {

// Base of what a rectangle shows. A graphic takes touches even when it is invisible.
class Graphic : public Component, public Tinted {
public:
    Color Tint;
    bool TakesHits = true;

    // A factor on top of the tint's own alpha. Fading runs in game time.
    float Alpha() const;
    void SetAlpha(float alpha) { FadeAlpha(alpha, 0); }
    void FadeAlpha(float target, float seconds);

    Rect Area() const;  // area of its rectangle; empty without one
    virtual void Draw(Brush&) {}

    Color TrackTint() const override { return {Tint.r, Tint.g, Tint.b, Alpha()}; }
    void SetTrackTint(Color tint) override;

protected:
    Color Shown() const { return {Tint.r, Tint.g, Tint.b, Tint.a * Alpha()}; }
    void OnEnable() final;
    void OnDisable() final;

private:
    friend class Interface;

    float m_FadeFrom = 1, m_FadeTo = 1;
    float m_FadeStart = 0, m_FadeLength = 0;  // seconds of game time
    unsigned m_OnCanvas = 0;                  // number of the last picture in which a canvas drew it
};

}  // namespace Ashvane::Engine
