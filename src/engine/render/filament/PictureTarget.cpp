/*
 * Builds a colour texture, a depth texture and a render target that joins them, all of one size.
 * The size is kept beside them, so that an owner can tell when it needs a new target.
 */
#include "engine/render/filament/PictureTarget.h"

#include <filament/Engine.h>
#include <filament/RenderTarget.h>
#include <filament/Texture.h>

namespace Ashvane::Engine {

namespace {

using filament::RenderTarget;
using filament::Texture;

Owned<Texture> MakeTexture(filament::Engine& engine, int width, int height, Texture::InternalFormat format,
                           Texture::Usage usage) {
    return {Texture::Builder()
                .width(std::uint32_t(width))
                .height(std::uint32_t(height))
                .format(format)
                .usage(usage)
                .build(engine),
            {&engine}};
}

}  // namespace

// The target refers to both textures. Members are built in the order of their declaration and
// destroyed in reverse, so it must stay declared after them. Only the colour texture is
// sampleable; the depth serves just the pass that draws here.
PictureTarget::PictureTarget(filament::Engine& engine, int width, int height)
    : m_Width(width),
      m_Height(height),
      m_Picture(MakeTexture(engine, width, height, Texture::InternalFormat::RGBA8,
                            Texture::Usage::COLOR_ATTACHMENT | Texture::Usage::SAMPLEABLE)),
      m_Depth(MakeTexture(engine, width, height, Texture::InternalFormat::DEPTH24, Texture::Usage::DEPTH_ATTACHMENT)),
      m_Target(RenderTarget::Builder()
                   .texture(RenderTarget::COLOR, m_Picture.get())
                   .texture(RenderTarget::DEPTH, m_Depth.get())
                   .build(engine),
               {&engine}) {}

}  // namespace Ashvane::Engine
