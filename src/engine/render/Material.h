#pragma once

#include <utility>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace Ashvane::Engine {

struct Surface;

// Shader values of a surface, by NameHash of their names. Unknown values are kept, but have no effect.
class Material : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    void Set(int property, float value) { Set(property, Vector4{value, 0, 0, 0}); }
    void Set(int property, Color value) { Set(property, Vector4{value.r, value.g, value.b, value.a}); }
    void Set(int property, Vector4 value);
    bool Has(int property) const { return Find(property) != nullptr; }
    float Number(int property) const { return Value(property).x; }  // 0 when the value isn't set, here and below
    Color Tint(int property) const;
    Vector4 Value(int property) const;

    bool Lit = true;     // true for the shader "Body", false for "Glow", which is unlit
    bool Fades = false;  // uses alpha blending

    Surface Look(Color tint) const;  // the values for the shaders, multiplied by `tint`, which is linear

private:
    const Vector4* Find(int property) const;

    std::vector<std::pair<int, Vector4>> m_Values;  // a list, since there are few
};

}  // namespace Ashvane::Engine
