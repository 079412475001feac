#include "engine/render/Shader.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <variant>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

struct ShaderGlobals {
    std::unordered_map<int, std::variant<float, Color, Matrix4>> Values;
};

template <class T> T Global(int property) {
    const auto& values = PerWorld<ShaderGlobals>().Values;
    const auto found = values.find(property);
    const T* const value = found != values.end() ? std::get_if<T>(&found->second) : nullptr;
    if (value != nullptr) return *value;
    if constexpr (std::is_same_v<T, Color>) {
        return {0, 0, 0, 0};
    } else {
        return {};
    }
}

float ToLinear(float part) { return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f); }

float ToSrgb(float part) { return part <= 0.0031308f ? part * 12.92f : 1.055f * std::pow(part, 1 / 2.4f) - 0.055f; }

Color Convert(Color color, float (*convert)(float)) {
    const float strength = std::max({color.r, color.g, color.b, 1.0f});
    const auto part = [&](float value) { return convert(value / strength) * strength; };
    return {part(color.r), part(color.g), part(color.b), color.a};
}

}  // namespace

Color ToLinear(Color srgb) { return Convert(srgb, ToLinear); }
Color ToSrgb(Color linear) { return Convert(linear, ToSrgb); }

void Shader::SetGlobal(int property, float value) { PerWorld<ShaderGlobals>().Values[property] = value; }
void Shader::SetGlobal(int property, Color value) { PerWorld<ShaderGlobals>().Values[property] = value; }
void Shader::SetGlobal(int property, const Matrix4& value) { PerWorld<ShaderGlobals>().Values[property] = value; }

float Shader::GlobalNumber(int property) { return Global<float>(property); }
Matrix4 Shader::GlobalMatrix(int property) { return Global<Matrix4>(property); }
bool Shader::HasGlobal(int property) { return PerWorld<ShaderGlobals>().Values.contains(property); }

}  // namespace Ashvane::Engine
