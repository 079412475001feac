/*
 * Reads surface values from JSON into one list keyed by name hash, and turns them into the Surface
 * that the shaders take. Numbers, colours and vectors are all widened to four parts, so that a
 * single list can hold them. Colours are stored as authored and become linear only in Look. Faulty
 * settings are reported, but loading goes on with the rest.
 */
#include "engine/render/Material.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "engine/assets/AssetFile.h"
#include "engine/base/Text.h"
#include "engine/data/Plausible.h"
#include "engine/data/Read.h"
#include "engine/render/FrameData.h"
#include "engine/render/Shader.h"

namespace Ashvane::Engine {

namespace {

// The properties that our shaders know.
constexpr int TintColor = NameHash("_Tint");
constexpr int WarningColor = NameHash("_WarningColor");          // covers the surface's own colour ...
constexpr int WarningIntensity = NameHash("_WarningIntensity");  // ... by this much
constexpr int OutlineColor = NameHash("_OutlineColor");
constexpr int Direction = NameHash("_Direction");            // speed line: direction, and length in w
constexpr int Cutoff = NameHash("_Cutoff");                  // dissolves from 0 to 1
constexpr int CutoffProgress = NameHash("_CutoffProgress");  // turns from stone to life from -1.4 to 0

constexpr float AllStone = -1.4f;

// The form of the value decides, not its name: one with parts is a vector, a quoted one a colour,
// and anything else a number, which goes into x, where Number looks for it.
void ReadProperty(const Json& from, Vector4& into, Faults& faults) {
    if (from.Size() > 0) {
        Read(from, into, faults);
    } else if (from.Text().starts_with('"')) {
        Color color;
        Read(from, color, faults);
        into = {color.r, color.g, color.b, color.a};
    } else {
        Read(from, into.x, faults);
    }
}

}  // namespace

void Material::Load(const AssetFile& file, Faults& faults) {
    const Json tree = file.Tree(faults);
    static constexpr std::array<std::string_view, 3> keys{"shader", "fades", "values"};
    for (const auto& [name, value] : tree.Members()) {
        if (std::ranges::count(keys, name) == 0) faults.AddUnknown(value, "there is no such setting", name, keys);
    }
    const std::string shader = tree["shader"].ValueText();
    if (shader != "Body" && shader != "Glow") faults.Add(tree, "a shader is Body or Glow");
    // After a wrong name loading continues, and the material is then unlit like Glow.
    Lit = shader == "Body";
    if (tree.Has("fades")) Read(tree["fades"], Fades, faults);
    CheckNumbersBelow(tree, faults);
    ExpectObject(tree["values"], faults);
    for (const auto& [name, value] : tree["values"].Members()) {
        Vector4 read;
        ReadProperty(value, read, faults);
        Set(NameHash(name), read);
    }
}

void Material::Set(int property, Vector4 value) {
    if (const Vector4* old = Find(property)) {
        // Find returns a pointer to const, but the value lies in this object's own list, which a
        // method that isn't const may change.
        const_cast<Vector4&>(*old) = value;
    } else {
        m_Values.emplace_back(property, value);
    }
}

// The pointer leads into m_Values, so it must not be kept: when Set adds a property, the list may
// move.
const Vector4* Material::Find(int property) const {
    const auto found = std::ranges::find(m_Values, property, &std::pair<int, Vector4>::first);
    return found != m_Values.end() ? &found->second : nullptr;
}

Vector4 Material::Value(int property) const {
    const Vector4* const value = Find(property);
    return value != nullptr ? *value : Vector4{};
}

Color Material::Tint(int property) const {
    const Vector4 value = Value(property);
    return {value.x, value.y, value.z, value.w};
}

Surface Material::Look(Color tint) const {
    Surface look;
    look.Lit = Lit;
    // A missing tint would read as all zeros and make the surface black and transparent, so `tint`
    // is then used alone.
    look.Tint = Has(TintColor) ? ToLinear(Tint(TintColor)) * tint : tint;
    look.Warning = ToLinear(Tint(WarningColor));
    // The intensity replaces the alpha that came with the warning colour.
    look.Warning.a = Clamp01(Number(WarningIntensity));
    look.Outline = ToLinear(Tint(OutlineColor));
    look.SpeedLine = Value(Direction);
    look.Dissolved = Number(Cutoff);
    // A progress of -0.7 gives 0.5, half stone; 0 and above give 0, and -1.4 and below give 1.
    if (Has(CutoffProgress)) look.Stone = Clamp01(Number(CutoffProgress) / AllStone);
    // Dissolving goes before fading. A material whose own alpha is below 1 doesn't fade by that
    // alone: it needs Fades, or a `tint` that is transparent itself.
    if (look.Dissolved > 0) {
        look.Way = Surface::Kind::Dissolving;
    } else if (look.Tint.a < 1 && (Fades || tint.a < 1)) {
        look.Way = Surface::Kind::Fading;
    }
    return look;
}

}  // namespace Ashvane::Engine
