/*
 * Fills a frame's lamps and its three suns from the live lights, then lets the global shader
 * matrices replace all three suns if they are set. Suns and lamps are reset first, so nothing of
 * an earlier frame stays.
 */
#include "engine/render/GatherLights.h"

#include <algorithm>
#include <array>

#include "engine/base/Text.h"
#include "engine/render/FrameData.h"
#include "engine/render/Light.h"
#include "engine/render/Shader.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

constexpr int Lighting = NameHash("_CustomLighting");
constexpr int LightingDirection = NameHash("_CustomLightingDir");

// The same row of both matrices belongs to one sun.
SunLight FromRow(int row) {
    const Matrix4 lights = Shader::GlobalMatrix(Lighting), directions = Shader::GlobalMatrix(LightingDirection);
    const float* const light = lights.M[row];
    const float* const direction = directions.M[row];
    return {{direction[0], direction[1], direction[2]}, ToLinear({light[0], light[1], light[2], 1})};
}

Color Shining(const Light& light) { return ToLinear(light.Tint * light.Intensity); }

}  // namespace

void GatherLights(FrameData& frame) {
    const std::array suns{&frame.SceneSun, &frame.CharacterSun, &frame.CharacterFill};
    std::ranges::for_each(suns, [](SunLight* sun) { *sun = {}; });
    frame.Lamps.clear();
    std::size_t next = 0;
    for (const Light* light : LiveList<Light>::All()) {
        // A light with a range is a lamp; the others fill the suns in order, and those beyond the
        // third are ignored.
        if (light->Range > 0) {
            frame.Lamps.push_back({light->GetTransform().Position(), Shining(*light), light->Range});
        } else if (next < suns.size()) {
            *suns[next++] = {light->GetTransform().Forward(), Shining(*light)};
        }
    }
    // A lone sun lights the characters too.
    if (next == 1) frame.CharacterSun = frame.SceneSun;
    if (!Shader::HasGlobal(Lighting)) return;
    for (int row = 0; row < int(suns.size()); row++) *suns[std::size_t(row)] = FromRow(row);
}

}  // namespace Ashvane::Engine
