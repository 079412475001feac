/*
 * Turns a DrawList into one Filament renderable with a primitive for each batch. `Show` first
 * uploads vertices and indices into buffers that are kept between frames and only grow, then gives
 * each batch a material instance with its picture and clip, and finally builds the renderable
 * anew. The entity stays in the scene throughout; an empty list merely takes its renderable away.
 */
#include "engine/render/filament/DrawListLayer.h"

#include <filament/Box.h>
#include <filament/Engine.h>
#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>
#include <filament/TransformManager.h>
#include <filament/VertexBuffer.h>
#include <math/mat4.h>
#include <utils/Entity.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstddef>

#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

namespace {

using filament::IndexBuffer;
using filament::RenderableManager;
using filament::VertexBuffer;
using filament::backend::BufferDescriptor;

// One buffer holds whole DrawList vertices, so the offsets and the stride must follow that struct.
// The tint's bytes are normalized: the shader gets 0 to 1 instead of 0 to 255.
Owned<VertexBuffer> MakeVertices(filament::Engine& engine, std::size_t count) {
    using filament::VertexAttribute;
    using Type = VertexBuffer::AttributeType;
    using Vertex = DrawList::Vertex;
    return {VertexBuffer::Builder()
                .vertexCount(std::uint32_t(count))
                .bufferCount(1)
                .attribute(VertexAttribute::POSITION, 0, Type::FLOAT3, offsetof(Vertex, Position), sizeof(Vertex))
                .attribute(VertexAttribute::UV0, 0, Type::FLOAT2, offsetof(Vertex, Texel), sizeof(Vertex))
                .attribute(VertexAttribute::COLOR, 0, Type::UBYTE4, offsetof(Vertex, Tint), sizeof(Vertex))
                .normalized(VertexAttribute::COLOR)
                .build(engine),
            {&engine}};
}

Owned<IndexBuffer> MakeIndices(filament::Engine& engine, std::size_t count) {
    return {
        IndexBuffer::Builder().indexCount(std::uint32_t(count)).bufferType(IndexBuffer::IndexType::UINT).build(engine),
        {&engine}};
}

// Rounds up to a power of two, at least 1024: 10 gives 1024 and 1500 gives 2048. A list that grows
// slowly thus seldom needs new buffers.
std::size_t RoomFor(std::size_t count) { return std::bit_ceil(std::max<std::size_t>(count, 1024)); }

// Whether several texels fall on one pixel. Only then are mipmaps worth their cost.
bool DrawnSmall(const DrawList& paint, const DrawList::Batch& batch) {
    // Judges a batch by its first triangle alone, which needs three indices.
    if (!batch.Picture || batch.IndexCount < 3) return false;
    const auto corner = [&](std::size_t index) -> const DrawList::Vertex& {
        return paint.Vertices()[paint.Indices()[std::size_t(batch.FirstIndex) + index]];
    };
    // Twice the triangle's area. The factor is on both sides of the comparison below and cancels
    // out.
    const auto area = [](Vector2 a, Vector2 b, Vector2 c) {
        return std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x));
    };
    const auto on = [&](std::size_t index) { return Vector2{corner(index).Position.x, corner(index).Position.y}; };
    const float texels = area(corner(0).Texel, corner(1).Texel, corner(2).Texel) * float(batch.Picture->Width()) *
                         float(batch.Picture->Height());
    // A picture of 64 x 64 texels on 32 x 32 pixels gives 4096 > 3 * 1024, so it counts as small;
    // on 40 x 40 pixels, 4096 > 4800 fails.
    return texels > 3 * area(on(0), on(1), on(2));
}

// Sets the scissor rectangle in whole pixels, limited to valid values.
void Clip(filament::MaterialInstance& material, const std::optional<Rect>& clip) {
    // Material instances are used again in later frames, so a scissor from an earlier batch has to
    // be removed.
    if (!clip) return material.unsetScissor();
    const auto left = std::uint32_t(std::max(clip->X, 0.0f)), bottom = std::uint32_t(std::max(clip->Y, 0.0f));
    // Left and bottom are rounded down, right and top up: X = 10.4 with Width = 5.2 covers pixels
    // 10 to 16. The lower limit keeps the unsigned subtraction below from wrapping when the
    // rectangle lies left of the screen; its width is then 0.
    const auto right = std::uint32_t(std::max(std::ceil(clip->X + clip->Width), float(left)));
    const auto top = std::uint32_t(std::max(std::ceil(clip->Y + clip->Height), float(bottom)));
    material.setScissor(left, bottom, right - left, top - bottom);
}

}  // namespace

DrawListLayer::DrawListLayer(Shaders& shaders, Textures& textures, filament::Scene& scene, Shaders::Name shader,
                             int order)
    : m_Shaders(shaders), m_Textures(textures), m_Shader(shader), m_Order(order), m_Entity(shaders.Engine()) {
    const utils::Entity entity = utils::Entity::import(m_Entity.Id());
    using filament::math::float3, filament::math::mat4f;
    // Lists in world units need the same mirrored x as the rest of Filament's world. Lists in
    // pixels keep their axes.
    const bool mirrored = shader == Shaders::Name::Paint;
    shaders.Engine().getTransformManager().create(entity, {}, mirrored ? mat4f::scaling(float3(-1, 1, 1)) : mat4f());
    m_Entity.Enter(scene);
}

void DrawListLayer::Show(const DrawList& paint) {
    filament::Engine& engine = m_Shaders.Engine();
    const utils::Entity entity = utils::Entity::import(m_Entity.Id());
    // The transform and the place in the scene remain, so a later list only has to build the
    // renderable again.
    if (paint.Indices().empty()) return engine.getRenderableManager().destroy(entity);

    // Must come before the builder, which takes the buffers' pointers: `Fill` may replace the
    // buffers.
    Fill(paint);
    const std::vector<DrawList::Batch>& batches = paint.Batches();
    RenderableManager::Builder builder(batches.size());
    for (std::size_t i = 0; i < batches.size(); i++) {
        // The blend order below repeats the order of the batches, so that later ones are drawn
        // over earlier ones.
        const Brush& brush = BrushFor(paint, i);
        builder.material(i, brush.Material.get())
            .blendOrder(i, std::uint16_t(i))
            .geometry(i, RenderableManager::PrimitiveType::TRIANGLES, m_Vertices.get(), m_Indices.get(),
                      std::size_t(batches[i].FirstIndex), std::size_t(batches[i].IndexCount));
    }
    builder.layerMask(0xFF, 0xFF)
        .culling(false)
        .castShadows(false)
        .receiveShadows(false)
        .priority(std::uint8_t(m_Order))
        .build(engine, entity);
}

// Brushes belong to a batch's position in the list and are never removed. The returned reference
// holds only until a later call adds a brush, which may move them all.
const DrawListLayer::Brush& DrawListLayer::BrushFor(const DrawList& paint, std::size_t batch) {
    while (m_Brushes.size() <= batch) m_Brushes.push_back({m_Shaders.Make(m_Shader)});
    Brush& brush = m_Brushes[batch];
    const DrawList::Batch& look = paint.Batches()[batch];
    const Textures::Kept& texture = m_Textures.Of(look.Picture.Get());
    // Only the overlay's positions are in pixels, so the comparison of areas makes sense only
    // there; other shaders always use mipmaps.
    const bool small = m_Shader != Shaders::Name::Overlay || DrawnSmall(paint, look);
    // Texture and sampler are set together, so a change of either one requires setting the
    // parameter again.
    if (brush.Texture != texture.Number || brush.Small != small) {
        using Sampler = filament::TextureSampler;
        const auto smaller = small ? Sampler::MinFilter::LINEAR_MIPMAP_NEAREST : Sampler::MinFilter::LINEAR;
        brush.Material->setParameter("picture", texture.Texture.get(), Sampler(smaller, Sampler::MagFilter::LINEAR));
        brush.Texture = texture.Number;
        brush.Small = small;
    }
    // Outside the condition above, since the clip may change while the picture stays the same.
    Clip(*brush.Material, look.Clip);
    return brush;
}

void DrawListLayer::Fill(const DrawList& paint) {
    filament::Engine& engine = m_Shaders.Engine();
    if (paint.Vertices().size() > m_VertexRoom) {
        m_VertexRoom = RoomFor(paint.Vertices().size());
        // The renderable still refers to the old buffer and has to go before that is replaced.
        // `Show` builds it again afterwards.
        engine.getRenderableManager().destroy(utils::Entity::import(m_Entity.Id()));
        m_Vertices = MakeVertices(engine, m_VertexRoom);
    }
    if (paint.Indices().size() > m_IndexRoom) {
        m_IndexRoom = RoomFor(paint.Indices().size());
        engine.getRenderableManager().destroy(utils::Entity::import(m_Entity.Id()));
        m_Indices = MakeIndices(engine, m_IndexRoom);
    }
    // Filament reads the data later, on its own thread, so it gets a copy that doesn't change with
    // the list. What lies behind the new data in a larger buffer is left over from earlier frames,
    // and no batch refers to it.
    m_Vertices->setBufferAt(engine, 0, Upload<BufferDescriptor>(std::vector(paint.Vertices())));
    m_Indices->setBuffer(engine, Upload<BufferDescriptor>(std::vector(paint.Indices())));
}

}  // namespace Ashvane::Engine
