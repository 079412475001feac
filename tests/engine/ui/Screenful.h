#pragma once

#include <gmock/gmock.h>

#include <string>

#include "engine/app/World.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

// A world with a canvas: 1920 x 1080 units, and as many pixels.
class ScreenTest : public testing::Test {
protected:
    World Now;
    SceneObject& Top = MakeTop();

    static SceneObject& MakeTop() {
        SceneObject& top = CreateObject("Canvas");
        top.Add<Canvas>();
        return top;
    }

    // Adds a rectangle. `middle` is relative to the centre of the parent.
    static RectTransform& Put(const std::string& name, Transform& parent, Vector2 middle, Vector2 size) {
        RectTransform& place = *RectTransform::Of(&CreateWidget(name, &parent).GetTransform());
        place.AnchoredPosition = middle;
        place.Size = size;
        return place;
    }
    RectTransform& Put(const std::string& name, Vector2 middle, Vector2 size) {
        return Put(name, Top.GetTransform(), middle, size);
    }

    static Vector2 Pixel(const Transform& place) { return {place.Position().x + 960, place.Position().y + 540}; }
    void Tap(const Transform& place) {
        Now.Touch(0, Pixel(place));
        Now.Frame();
        Now.Lift(0);
        Now.Frame();
    }
};

}  // namespace Ashvane::Engine
