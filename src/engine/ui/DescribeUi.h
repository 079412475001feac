#pragma once

#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListLayout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

DESCRIBE_ENUM(Ashvane::Engine::FillMode, Horizontal, Vertical, Round);
DESCRIBE_ENUM(Ashvane::Engine::TextAlign, Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight);

DESCRIBE(Ashvane::Engine::RectTransform, (), AnchorMin, AnchorMax, Pivot, AnchoredPosition, Size);
DESCRIBE(Ashvane::Engine::Canvas, (), Behind);
DESCRIBE(Ashvane::Engine::Graphic, (), Tint, TakesHits);
DESCRIBE(Ashvane::Engine::Image, (Ashvane::Engine::Graphic), Picture, Override, Fill, Mode);
DESCRIBE(Ashvane::Engine::Text, (Ashvane::Engine::Graphic), Content, Rich, FontSize, Bold, Align, Outline);
DESCRIBE(Ashvane::Engine::Selectable, (), Interactable);
DESCRIBE(Ashvane::Engine::Button, (Ashvane::Engine::Selectable), Pressed, Disabled);
DESCRIBE(Ashvane::Engine::ScrollView, (), Content, Vertical);
DESCRIBE(Ashvane::Engine::ListLayout, (), Columns, Cell);

// The authored name of a value is that of its getter, not of the private field.
template <> struct Ashvane::Engine::Description<Ashvane::Engine::Toggle> {
    using Bases = Types<Selectable>;
    static constexpr auto Members() {
        return std::make_tuple(Member{"Tick", &Toggle::Tick}, Member{"On", &Toggle::m_On});
    }
};
template <> struct Ashvane::Engine::Description<Ashvane::Engine::Slider> {
    using Bases = Types<Selectable>;
    static constexpr auto Members() {
        return std::make_tuple(Member{"Filling", &Slider::Filling}, Member{"Knob", &Slider::Knob},
                               Member{"Value", &Slider::m_Value});
    }
};
template <> struct Ashvane::Engine::Description<Ashvane::Engine::Dropdown> {
    using Bases = Types<Selectable>;
    static constexpr auto Members() {
        return std::make_tuple(Member{"Options", &Dropdown::Options}, Member{"Caption", &Dropdown::Caption},
                               Member{"List", &Dropdown::List}, Member{"Pattern", &Dropdown::Pattern},
                               Member{"Value", &Dropdown::m_Value});
    }
};
