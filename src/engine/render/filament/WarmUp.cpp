/*
 * Makes the driver compile shaders early, by putting a triangle without area into the room, with
 * another material at each Step. All turns share one vertex and one index buffer. A Step first
 * removes the triangle of the one before, then adds its own, which stays in the scene until the
 * next Step.
 */
#include "engine/render/filament/WarmUp.h"

#include <filament/Box.h>
#include <filament/Engine.h>
#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>
#include <filament/VertexBuffer.h>
#include <utils/Entity.h>

#include <array>

#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

namespace {

using filament::IndexBuffer;
using filament::VertexBuffer;
using filament::backend::BufferDescriptor;
using Name = Shaders::Name;

// A shader and whether it moves with bones. Skinning gives a different variant of the same shader,
// which is why some names appear twice below.
struct Dress {
    Name Shader;
    bool Skinned;
};
// One entry is used per Step, in this order. A new pairing of shader and skinning needs only a
// line here and the array's size.
constexpr std::array<Dress, 7> Dresses{{{Name::Paint, false},
                                        {Name::Fading, false},
                                        {Name::Fading, true},
                                        {Name::Outline, true},
                                        {Name::Dissolving, true},
                                        {Name::Dissolving, false},
                                        {Name::Outline, false}}};

// A vertex with all attributes that the shaders read, all 0.
struct Corner {
    // These fields make up 40 bytes: 12 for the position, 8 for the texel, 8 for the turn and 4
    // for each of the last three. The stride is passed as one byte, so a corner must stay below
    // 256.
    std::array<float, 3> Position;
    std::array<float, 2> Texel;
    std::array<std::int16_t, 4> Turn;
    std::array<std::uint8_t, 4> Color, Joints, Weights;
};

// Skinned and plain turns share this buffer, so it always has the bone attributes. Weights are
// normalized to 0 to 1, while joints stay whole numbers, because they are indices.
Owned<VertexBuffer> MakeVertices(filament::Engine& engine) {
    using filament::VertexAttribute;
    using Type = VertexBuffer::AttributeType;
    const auto stride = std::uint8_t(sizeof(Corner));
    Owned<VertexBuffer> vertices(
        VertexBuffer::Builder()
            .vertexCount(3)
            .bufferCount(1)
            .attribute(VertexAttribute::POSITION, 0, Type::FLOAT3, offsetof(Corner, Position), stride)
            .attribute(VertexAttribute::UV0, 0, Type::FLOAT2, offsetof(Corner, Texel), stride)
            .attribute(VertexAttribute::TANGENTS, 0, Type::SHORT4, offsetof(Corner, Turn), stride)
            .normalized(VertexAttribute::TANGENTS)
            .attribute(VertexAttribute::COLOR, 0, Type::UBYTE4, offsetof(Corner, Color), stride)
            .normalized(VertexAttribute::COLOR)
            .attribute(VertexAttribute::BONE_INDICES, 0, Type::UBYTE4, offsetof(Corner, Joints), stride)
            .attribute(VertexAttribute::BONE_WEIGHTS, 0, Type::UBYTE4, offsetof(Corner, Weights), stride)
            .normalized(VertexAttribute::BONE_WEIGHTS)
            .build(engine),
        {&engine});
    // The vector sets every field to 0, so all three corners coincide and no pixel is covered.
    vertices->setBufferAt(engine, 0, Upload<BufferDescriptor>(std::vector<Corner>(3)));
    return vertices;
}

}  // namespace

WarmUp::WarmUp(Shaders& shaders, Textures& textures, filament::Scene& room)
    : m_Shaders(shaders),
      m_Textures(textures),
      m_Room(room),
      m_Vertices(MakeVertices(shaders.Engine())),
      m_Indices(IndexBuffer::Builder().indexCount(3).bufferType(IndexBuffer::IndexType::USHORT).build(shaders.Engine()),
                {&shaders.Engine()}) {
    m_Indices->setBuffer(shaders.Engine(), Upload<BufferDescriptor>(std::vector<std::uint16_t>{0, 1, 2}));
}

bool WarmUp::Step() {
    // Takes the last triangle out of the room, also in the call that returns false. Turn declares
    // its entity after the material, so the entity is destroyed first, as Filament requires.
    m_Now.reset();
    // With seven entries, the first seven calls return true and the eighth returns false, as does
    // each later one.
    if (m_Next == int(Dresses.size())) return false;
    const Dress& dress = Dresses[std::size_t(m_Next++)];
    m_Now.emplace(Turn{m_Shaders.Make(dress.Shader), Entity(m_Shaders.Engine())});
    if (dress.Shader == Name::Paint) {
        using Sampler = filament::TextureSampler;
        const Sampler smaller(Sampler::MinFilter::LINEAR_MIPMAP_NEAREST, Sampler::MagFilter::LINEAR);
        // This shader reads a picture, so plain white is bound to it.
        m_Now->Material->setParameter("picture", m_Textures.Of(nullptr).Texture.get(), smaller);
    }
    using filament::RenderableManager;
    const utils::Entity entity = utils::Entity::import(m_Now->Object.Id());
    RenderableManager::Builder builder(1);
    // One bone is enough, since every joint index is 0.
    if (dress.Skinned) builder.skinning(1);
    // With culling off and all eight layer bits set, the triangle is drawn wherever the camera
    // looks. The box has a size because Filament refuses an empty one on things that receive
    // shadows.
    builder.geometry(0, RenderableManager::PrimitiveType::TRIANGLES, m_Vertices.get(), m_Indices.get())
        .material(0, m_Now->Material.get())
        .boundingBox({{}, {1, 1, 1}})
        .layerMask(0xFF, 0xFF)
        .culling(false)
        .receiveShadows(!dress.Skinned)
        .build(m_Shaders.Engine(), entity);
    m_Now->Object.Enter(m_Room);
    return true;
}

}  // namespace Ashvane::Engine
