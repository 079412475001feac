/*
 * Holds the compiled shaders as bytes within the program, in a light and a full set, and makes
 * material instances from them. Make picks the set by m_Full, builds a material at its first use
 * and keeps it in m_Read. Each call then returns a new instance, which belongs to the caller.
 */
#include "engine/render/filament/Shaders.h"

#include <filament/Engine.h>
#include <filament/Material.h>
#include <filament/MaterialInstance.h>
#include <filament/TextureSampler.h>

#include <cstdint>
#include <span>

namespace Ashvane::Engine {

namespace {

using Byte = std::uint8_t;

constexpr Byte LightSolid[] = {
#include "shaders/LightSolid.inc"
};
constexpr Byte LightFading[] = {
#include "shaders/LightFading.inc"
};
constexpr Byte LightDissolving[] = {
#include "shaders/LightDissolving.inc"
};
constexpr Byte LightFloor[] = {
#include "shaders/LightFloor.inc"
};
constexpr Byte LightPaint[] = {
#include "shaders/LightPaint.inc"
};
constexpr Byte FullSolid[] = {
#include "shaders/FullSolid.inc"
};
constexpr Byte FullFading[] = {
#include "shaders/FullFading.inc"
};
constexpr Byte FullDissolving[] = {
#include "shaders/FullDissolving.inc"
};
constexpr Byte FullFloor[] = {
#include "shaders/FullFloor.inc"
};
constexpr Byte FullPaint[] = {
#include "shaders/FullPaint.inc"
};
constexpr Byte LightOutline[] = {
#include "shaders/LightOutline.inc"
};
constexpr Byte FullOutline[] = {
#include "shaders/FullOutline.inc"
};
constexpr Byte Overlay[] = {
#include "shaders/Overlay.inc"
};

constexpr Byte Smooth[] = {
#include "shaders/Smooth.inc"
};

// Indexed by Shaders::Name, so both lists must keep the order of that enum: Name::Outline is 4,
// and index 4 holds LightOutline here and FullOutline below. Overlay and Smooth are the same in
// both.
constexpr std::array<std::span<const Byte>, Shaders::Count> LightOnes{
    LightSolid, LightFading, LightDissolving, LightFloor, LightOutline, LightPaint, Overlay, Smooth};
constexpr std::array<std::span<const Byte>, Shaders::Count> FullOnes{FullSolid,   FullFading, FullDissolving, FullFloor,
                                                                     FullOutline, FullPaint,  Overlay,        Smooth};

}  // namespace

// The instances must be gone before this object is, because Filament wants them destroyed before
// their material.
Owned<filament::MaterialInstance> Shaders::Make(Name name) {
    Owned<filament::Material>& material = m_Read[std::size_t(name)];
    if (!material) {
        const std::span<const Byte> bytes = (m_Full ? FullOnes : LightOnes)[std::size_t(name)];
        // The assignment also replaces the deleter, whose engine is null until then.
        material = {filament::Material::Builder().package(bytes.data(), bytes.size()).build(m_Engine), {&m_Engine}};
    }
    Owned<filament::MaterialInstance> made(material->createInstance(), {&m_Engine});
    if (name == Name::Floor) {
        using Sampler = filament::TextureSampler;
        // Bound once, when the instance is made: a later SetGround doesn't reach floors that exist
        // already.
        made->setParameter("ground", m_Ground, Sampler(Sampler::MagFilter::LINEAR));
    }
    return made;
}

}  // namespace Ashvane::Engine
