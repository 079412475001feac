#pragma once

#include <utility>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace Ashvane::Engine {

struct Surface;

// How a surface looks: values by the NameHash of their names. One that no shader knows is kept and ignored.
class Material : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    void Set(int property, float value) { Set(property, Vector4{value, 0, 0, 0}); }
    void Set(int property, Color value) { Set(property, Vector4{value.r, value.g, value.b, value.a}); }
    void Set(int property, Vector4 value);
    bool Has(int property) const { return Find(property) != nullptr; }
    float Number(int property) const { return Value(property).x; }  // 0 without such a value, here and below
    Color Tint(int property) const;
    Vector4 Value(int property) const;

    bool Lit = true;     // the shader "Body"; "Glow" shines by itself
    bool Fades = false;  // alpha counts

    Surface Look(Color tint) const;  // what the shaders make of the values; the tint comes on top, linear

private:
    const Vector4* Find(int property) const;

    std::vector<std::pair<int, Vector4>> m_Values;  // few
};

}  // namespace Ashvane::Engine
