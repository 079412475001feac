/*
 * Keeps a Filament object for each figure of the frame, found by the figure's Id. `Show` makes or
 * finds the object, then updates its transform, outlines, bones, materials and cameras, and stamps
 * it with the frame's number; objects without the current stamp are removed at the end. Most steps
 * compare with what was set before and skip unchanged values. Materials are made lazily by
 * `Dress`, not together with the object.
 */
#include "engine/render/filament/Figures.h"

#include <filament/Box.h>
#include <filament/Engine.h>
#include <filament/RenderableManager.h>
#include <filament/TransformManager.h>
#include <math/mat4.h>
#include <utils/Entity.h>

#include <algorithm>
#include <cstring>

#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

namespace {

using filament::RenderableManager;
using filament::math::mat4f;

// Both sides hold sixteen floats in column-major order, so the bytes can be copied as they are.
mat4f ToFilament(const MatrixColumns& columns) {
    mat4f matrix;
    std::memcpy(&matrix, columns.data(), sizeof(matrix));
    return matrix;
}

int CamerasThatSee(const FrameData& frame, int layer) {
    int cameras = 0;
    for (std::size_t i = 0; i < frame.Cameras.size(); i++) {
        // Camera i gets bit i: if cameras 0 and 2 show the layer, the result is binary 101, which
        // is 5.
        if ((unsigned(frame.Cameras[i].Layers) >> layer & 1) != 0) cameras |= 1 << i;
    }
    return cameras;
}

// The length of the longest axis, which is the greatest scale: scales of 1, 2 and 1 give 2.
// Lengths multiplied by it are never too short, however the figure is turned.
float Size(const Matrix4& world) {
    float size = 0;
    for (int i = 0; i < 3; i++) size = std::max(size, Length(Vector3{world.M[0][i], world.M[1][i], world.M[2][i]}));
    return size;
}

// The skin of the first node that shows this mesh with one, or nullptr. The mesh alone doesn't
// know its skin.
const Skin* SkinOf(const Figure& figure) {
    for (const ModelNode& node : figure.Shape->Nodes) {
        if (node.Mesh == figure.Mesh && node.Skin >= 0) return &figure.Shape->Skins[std::size_t(node.Skin)];
    }
    return nullptr;
}

// Alpha doesn't count: black means that there is no colour, even when it is opaque.
bool IsVisible(Color color) { return color.r + color.g + color.b > 0; }

// Characters have a dark line around them as long as they are whole. In the simple picture, shaders decide it.
bool HasDarkLine(const Figure& figure) {
    const auto isSolid = [](const Surface& look) { return look.Way == Surface::Kind::Solid; };
    return IsCharacterBody(figure) && std::ranges::all_of(figure.Surfaces, isSolid);
}

// The color for Outline::SetColor; nullopt when the figure has no such outline.
std::optional<Color> ColorOf(Outline::Kind kind, const Figure& figure, bool full) {
    // The first surface speaks for the whole figure. Without surfaces the line is invisible.
    const Color line = figure.Surfaces.empty() ? Color{0, 0, 0, 0} : figure.Surfaces.front().Outline;
    const Color inside = figure.Silhouette;
    switch (kind) {
        case Outline::Kind::Colored:
            if (IsVisible(line)) return line;
            break;
        case Outline::Kind::Dark:
            // Black is a valid result here: whether an outline exists depends on the optional, not
            // on `IsVisible`. The alpha is taken from the coloured line, if there is one.
            if (full && HasDarkLine(figure)) return Color{0, 0, 0, IsVisible(line) ? line.a : 0};
            break;
        case Outline::Kind::DarkAroundSilhouette:
            if (full && IsVisible(inside)) return Color{0, 0, 0, 0};
            break;
        case Outline::Kind::Silhouette:
            if (IsVisible(inside)) return Color{inside.r, inside.g, inside.b, 0};
            break;
    }
    return {};
}

}  // namespace

Figures::Figures(Shaders& shaders, Textures& textures, filament::Scene& scene)
    : m_Shaders(shaders), m_Scene(scene), m_Textures(textures), m_Meshes(shaders.Engine()), m_Ground(shaders.Full()) {
    shaders.SetGround(*textures.Of(&m_Ground.Picture()).Texture);
}

void Figures::Show(const FrameData& frame) {
    // Comes before the figures because `Dress` reads the ground's area. `Of` is called only for
    // its effect on the kept texture; its result isn't needed.
    if (m_Ground.Update(frame)) m_Textures.Of(&m_Ground.Picture());
    m_Frame++;
    m_Draws = m_Vertices = 0;
    // Ids must be unique within a frame. Two figures with the same one would share an object, and
    // the later would overwrite the earlier.
    for (const Figure& figure : frame.Figures) {
        Shown& shown = Find(figure);
        shown.Frame = m_Frame;
        Move(shown, figure);
        // Before `Bend`, which also sets the bones of the outlines: one that is made now gets its
        // pose in the same frame.
        DrawOutlines(shown, figure);
        if (shown.Shape->BoneCount > 0) Bend(shown, figure);
        Dress(shown, figure, frame);
        ShowTo(shown, CamerasThatSee(frame, figure.Layer));
        m_Draws += int(shown.Shape->Parts.size());
        m_Vertices += shown.Shape->VertexCount;
    }
    std::erase_if(m_Shown, [this](const auto& entry) { return entry.second.Frame != m_Frame; });
    // After the removal above, because removed objects point to their meshes until then.
    m_Meshes.DropUnused();
}

Figures::Shown& Figures::Find(const Figure& figure) {
    const DrawnMesh& shape = m_Meshes.Of(*figure.Shape, figure.Mesh);
    auto found = m_Shown.find(figure.Id);
    // The geometry is fixed when the object is built, so a figure with another mesh gets a new
    // object, with new materials and outlines.
    if (found != m_Shown.end() && found->second.Shape != &shape) {
        m_Shown.erase(found);
        found = m_Shown.end();
    }
    if (found == m_Shown.end()) found = m_Shown.emplace(figure.Id, Make(figure, shape)).first;
    return found->second;
}

Figures::Shown Figures::Make(const Figure& figure, const DrawnMesh& shape) {
    filament::Engine& engine = m_Shaders.Engine();
    // One material for each surface, still without an instance. The first `Wear` reports a new
    // shader, and `Dress` then sets it on the parts.
    Shown shown{&shape, std::vector<FigureMaterial>(figure.Surfaces.size()), Entity(engine), {}, {}};
    const utils::Entity entity = utils::Entity::import(shown.Object.Id());

    RenderableManager::Builder builder(shape.Parts.size());
    for (std::size_t i = 0; i < shape.Parts.size(); i++) {
        builder.geometry(i, RenderableManager::PrimitiveType::TRIANGLES, shape.Vertices.get(), shape.Indices.get(),
                         std::size_t(shape.Parts[i].FirstIndex), std::size_t(shape.Parts[i].IndexCount));
    }
    // Only makes room for the bones; `Bend` fills them in.
    if (shape.BoneCount > 0) builder.skinning(std::size_t(shape.BoneCount));
    if (figure.SeeThrough) builder.priority(Outline::SeeThroughOrder);
    builder.boundingBox(BoxAround(figure.Shape->Reach)).receiveShadows(!figure.OwnLight).build(engine, entity);
    // `Move` looks this transform up, so it has to exist before the first call.
    engine.getTransformManager().create(entity);
    shown.Object.Enter(m_Scene);
    return shown;
}

void Figures::Move(Shown& shown, const Figure& figure) {
    // Compares bits, not numbers. At worst, 0 and -0 count as different and the same transform is
    // set again.
    if (std::memcmp(&shown.World, &figure.World, sizeof(Matrix4)) == 0) return;
    shown.World = figure.World;
    auto& transforms = m_Shaders.Engine().getTransformManager();
    transforms.setTransform(transforms.getInstance(utils::Entity::import(shown.Object.Id())),
                            ToFilament(Mirrored(figure.World)));
}

// Needs a mesh with a skin, as `SkinOf` is used unchecked; `Show` calls this only for shapes with
// bones.
void Figures::Bend(const Shown& shown, const Figure& figure) {
    const Skin* const skin = SkinOf(figure);
    // The shorter list decides, so that neither is read past its end.
    std::vector<mat4f> bones(std::min(figure.Bones.size(), skin->InverseBinds.size()));
    for (std::size_t i = 0; i < bones.size(); i++) {
        // Read from right to left: the inverse bind takes a vertex from the mesh to its bone, the
        // bone then to its pose. Vertices and inverse binds share the file's axes, so only the
        // bone's matrix is mirrored.
        bones[i] = ToFilament(Mirrored(figure.Bones[i])) * ToFilament(InColumns(skin->InverseBinds[i]));
    }
    RenderableManager& renderables = m_Shaders.Engine().getRenderableManager();
    const auto set = [&](const Entity& object) {
        const auto instance = renderables.getInstance(utils::Entity::import(object.Id()));
        renderables.setBones(instance, bones.data(), bones.size());
    };
    set(shown.Object);
    for (const std::optional<Outline>& outline : shown.Outlines) {
        if (outline) set(outline->Object());
    }
}

void Figures::DrawOutlines(Shown& shown, const Figure& figure) {
    // The index is the outline's kind, so the array's order must match the enum.
    for (std::size_t i = 0; i < shown.Outlines.size(); i++) {
        std::optional<Outline>& outline = shown.Outlines[i];
        const auto kind = Outline::Kind(i);
        const std::optional<Color> color = ColorOf(kind, figure, m_Shaders.Full());
        if (!color) {
            // Destroys an outline that is no longer wanted; a later frame makes it again when it
            // has a colour.
            outline.reset();
            continue;
        }
        if (!outline) {
            const DrawnMesh& hull = m_Meshes.HullOf(*figure.Shape, figure.Mesh);
            outline.emplace(m_Shaders, hull, figure, shown.Object, m_Scene, kind);
        }
        outline->SetColor(*color);
    }
}

void Figures::Dress(Shown& shown, const Figure& figure, const FrameData& frame) {
    // The reach is the model's own box, so its centre and size have to be brought into the world
    // first.
    const Bounds& reach = figure.Shape->Reach;
    const float size = Size(figure.World);
    const Vector3 middle = TransformPoint(figure.World, reach.Center);
    const FigureLight light = LightOf(frame, figure.OwnLight, middle, Length(reach.Extents) * size);
    const float height = 2 * reach.Extents.y * size;
    // With a middle at 2, extents of 1 in y and a scale of 2, the height is 4 and the foot is at
    // 0. Rotation isn't considered.
    Stand stand{middle.y - height / 2, height, {}};
    if (IsFloor(figure, frame.Ground)) stand.Ground = m_Ground.Area();

    RenderableManager& renderables = m_Shaders.Engine().getRenderableManager();
    const auto instance = renderables.getInstance(utils::Entity::import(shown.Object.Id()));
    // The materials were counted when the object was made, so a figure must not have fewer
    // surfaces later while it keeps its mesh.
    for (std::size_t i = 0; i < shown.Materials.size(); i++) {
        // False means that the parts already have this instance, whose values `Wear` has updated
        // in place.
        if (!shown.Materials[i].Wear(m_Shaders, figure.Surfaces[i], light, stand)) continue;
        for (std::size_t part = 0; part < shown.Shape->Parts.size(); part++) {
            // Several parts may share a material, so the search goes on after a match.
            if (shown.Shape->Parts[part].Material != int(i)) continue;
            renderables.setMaterialInstanceAt(instance, part, shown.Materials[i].Material());
        }
    }
    // Parts of the room keep their shadow while they fade before the hero.
    renderables.setCastShadows(instance, figure.OwnLight ? BlocksLight(figure) : BlocksLight(figure, 0));
}

void Figures::ShowTo(Shown& shown, int cameras) {
    // Stores the new set and compares the old one in a single step.
    if (std::exchange(shown.Cameras, cameras) == cameras) return;
    RenderableManager& renderables = m_Shaders.Engine().getRenderableManager();
    // 0xFF replaces all eight layer bits, so cameras that no longer see the figure lose it. With
    // no camera, it is hidden without being removed.
    renderables.setLayerMask(renderables.getInstance(utils::Entity::import(shown.Object.Id())), 0xFF,
                             std::uint8_t(cameras));
}

}  // namespace Ashvane::Engine
