/*
 * Adds a renderable of the hull mesh to the scene as a figure's outline. The constructor settles
 * depth, drawing order and culling by kind but leaves the colour unset, which SetColor then passes
 * to the material.
 */
#include "engine/render/filament/Outline.h"

#include <filament/Box.h>
#include <filament/Engine.h>
#include <filament/MaterialInstance.h>
#include <filament/RenderableManager.h>
#include <filament/TransformManager.h>
#include <math/vec4.h>
#include <utils/Entity.h>

#include "engine/render/Shader.h"
#include "engine/render/filament/Border.h"

namespace Ashvane::Engine {

Outline::Outline(Shaders& shaders, const DrawnMesh& hull, const Figure& figure, const Entity& object,
                 filament::Scene& scene, Kind kind)
    : m_Linear(shaders.Full()), m_Material(shaders.Make(Shaders::Name::Outline)), m_Object(shaders.Engine()) {
    using filament::RenderableManager;
    filament::Engine& engine = shaders.Engine();
    const utils::Entity entity = utils::Entity::import(m_Object.Id());
    RenderableManager::Builder builder(1);
    if (hull.BoneCount > 0) builder.skinning(std::size_t(hull.BoneCount));
    if (kind == Kind::Silhouette || kind == Kind::DarkAroundSilhouette) {
        // Drawn regardless of depth, so that things in front don't hide it, and without leaving
        // depth that would hide what is drawn later.
        m_Material->setDepthCulling(false);
        m_Material->setDepthWrite(false);
        // Higher priorities are drawn later, so the silhouette lands on top of its dark surround.
        builder.priority(kind == Kind::Silhouette ? SeeThroughOrder + 2 : SeeThroughOrder + 1);
    }
    if (kind == Kind::Silhouette) m_Material->setCullingMode(filament::MaterialInstance::CullingMode::BACK);
    const bool isDark = kind == Kind::Dark || kind == Kind::DarkAroundSilhouette;
    m_Material->setParameter("dark", isDark ? 1.0f : 0.0f);
    m_Material->setParameter("ahead", IsCharacterBody(figure) ? 1.0f : 0.0f);
    builder.geometry(0, RenderableManager::PrimitiveType::TRIANGLES, hull.Vertices.get(), hull.Indices.get())
        .material(0, m_Material.get())
        .boundingBox(BoxAround(figure.Shape->Reach))
        .receiveShadows(false)
        .build(engine, entity);
    auto& transforms = engine.getTransformManager();
    // As a child of the figure's entity, the outline follows its moves without being moved itself.
    transforms.create(entity, transforms.getInstance(utils::Entity::import(object.Id())));
    m_Object.Enter(scene);
}

void Outline::SetColor(Color color) {
    // Without Filament's post-processing, nothing converts linear colours for the screen later, so
    // it happens here. Alpha isn't a colour and stays as it is.
    const Color shown = m_Linear ? color : ToSrgb(color);
    m_Material->setParameter("colour", filament::math::float4(shown.r, shown.g, shown.b, color.a));
}

}  // namespace Ashvane::Engine
