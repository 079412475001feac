#pragma once

#include <array>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/render/GroundShadowMap.h"
#include "engine/render/filament/FigureMaterial.h"
#include "engine/render/filament/Meshes.h"
#include "engine/render/filament/Outline.h"
#include "engine/render/filament/Textures.h"

namespace Ashvane::Engine {

// Updates Filament's entities from the figures of each frame. Passes on only changes.
class Figures {
public:
    Figures(Shaders& shaders, Textures& textures, filament::Scene& scene);

    void Show(const FrameData& frame);
    int Draws() const { return m_Draws; }  // draw calls of all figures, visible or not
    int Vertices() const { return m_Vertices; }

private:
    struct Shown {
        const DrawnMesh* Shape;
        std::vector<FigureMaterial> Materials;  // one for each material of the model
        Entity Object;                          // declared after the materials, so that it is destroyed first
        std::array<std::optional<Outline>, Outline::Kinds> Outlines;  // by Outline::Kind
        Matrix4 World;
        int Cameras = -1;  // mask of the cameras that draw its layer
        unsigned Frame = 0;
    };

    Shown& Find(const Figure& figure);
    Shown Make(const Figure& figure, const DrawnMesh& shape);
    void Move(Shown& shown, const Figure& figure);
    void Bend(const Shown& shown, const Figure& figure);
    void Dress(Shown& shown, const Figure& figure, const FrameData& frame);
    void DrawOutlines(Shown& shown, const Figure& figure);
    void ShowTo(Shown& shown, int cameras);

    Shaders& m_Shaders;
    filament::Scene& m_Scene;
    Textures& m_Textures;
    Meshes m_Meshes;
    GroundShadowMap m_Ground;
    std::unordered_map<int, Shown> m_Shown;  // by id of the renderer
    unsigned m_Frame = 0;
    int m_Draws = 0, m_Vertices = 0;
};

}  // namespace Ashvane::Engine
