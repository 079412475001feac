/*
 * Draws the cameras' picture to the screen through a material that smooths edges. The constructor
 * puts one triangle into the screen's scene; TargetFor supplies the texture that the cameras fill
 * and binds it to the triangle's material. So TargetFor has to run before the screen's scene is
 * first drawn.
 */
#include "engine/render/filament/Smoothing.h"

#include <filament/Engine.h>
#include <filament/IndexBuffer.h>
#include <filament/MaterialInstance.h>
#include <filament/RenderableManager.h>
#include <filament/TextureSampler.h>
#include <filament/VertexBuffer.h>
#include <math/vec2.h>
#include <utils/Entity.h>

#include "engine/base/Maths.h"
#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

using filament::IndexBuffer;
using filament::RenderableManager;
using filament::VertexBuffer;
using filament::backend::BufferDescriptor;

// One triangle that covers the whole screen.
Smoothing::Smoothing(Shaders& shaders, filament::Scene& screen)
    : m_Engine(shaders.Engine()),
      m_Vertices(VertexBuffer::Builder()
                     .vertexCount(3)
                     .bufferCount(1)
                     .attribute(filament::VertexAttribute::POSITION, 0, VertexBuffer::AttributeType::FLOAT2)
                     .build(m_Engine),
                 {&m_Engine}),
      m_Indices(IndexBuffer::Builder().indexCount(3).bufferType(IndexBuffer::IndexType::USHORT).build(m_Engine),
                {&m_Engine}),
      m_Material(shaders.Make(Shaders::Name::Smooth)),
      m_Entity(m_Engine) {
    // The screen spans -1 to 1 both ways. The long edge, from (3, -1) to (-1, 3), passes exactly
    // through its corner (1, 1), so nothing stays uncovered.
    m_Vertices->setBufferAt(m_Engine, 0, Upload<BufferDescriptor>(std::vector<Vector2>{{-1, -1}, {3, -1}, {-1, 3}}));
    m_Indices->setBuffer(m_Engine, Upload<BufferDescriptor>(std::vector<std::uint16_t>{0, 1, 2}));
    // No bounding box is given. Filament accepts that only while culling and shadows are off.
    RenderableManager::Builder(1)
        .geometry(0, RenderableManager::PrimitiveType::TRIANGLES, m_Vertices.get(), m_Indices.get())
        .material(0, m_Material.get())
        .culling(false)
        .receiveShadows(false)
        .priority(0)
        .build(m_Engine, utils::Entity::import(m_Entity.Id()));
    m_Entity.Enter(screen);
}

filament::RenderTarget* Smoothing::TargetFor(int width, int height) {
    // Makes a target at the first call and at each change of size. This destroys the old one, so a
    // pointer returned earlier is no longer valid: ask again every frame.
    if (!m_Target || m_Target->Width() != width || m_Target->Height() != height) {
        m_Target.emplace(m_Engine, width, height);
        using Sampler = filament::TextureSampler;
        // The material still refers to the old texture, so it must be bound anew along with the
        // target.
        m_Material->setParameter("picture", &m_Target->Picture(), Sampler(Sampler::MagFilter::LINEAR));
        // The size of one pixel in texture coordinates: 1/1280 and 1/720 for a picture of 1280 by
        // 720.
        m_Material->setParameter("texel", filament::math::float2(1.0f / float(width), 1.0f / float(height)));
    }
    return m_Target->Target();
}

}  // namespace Ashvane::Engine
