/*
 * Exchanges the materials of an object for their faded partners and back. OnWake finds the slot of
 * each normal material once, and Fade writes the partner with the same index into that slot.
 */
#include "battle/ObjectFader.h"

#include <algorithm>

#include "engine/assets/AssetReferences.h"
#include "engine/base/Log.h"
#include "engine/data/Kinds.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(Ashvane::ObjectFader, (), m_NormalMaterials, m_FadeMaterials);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ObjectFader);

void ObjectFader::OnWake() {
    auto* const renderer = Object().Get<Engine::Renderer>();
    if (renderer == nullptr || m_NormalMaterials.empty()) return;
    if (m_NormalMaterials.size() != m_FadeMaterials.size()) {
        Engine::Log::Write(Engine::LogLevel::Warning, "Material arrays are not the same length, fading will not work.");
        return;
    }
    // Set only after the checks, so Fade does nothing for an object that failed them.
    m_Renderer = renderer;
    m_Materials = renderer->SharedMaterials();
    for (const auto& normal : m_NormalMaterials) {
        const auto last = std::find(m_Materials.rbegin(), m_Materials.rend(), normal);
        // Counted from the back: a match in the last of three slots gives 3 - 1 = 2, and no match
        // gives 0 - 1 = -1, which Fade skips.
        m_Slots.push_back(int(m_Materials.rend() - last) - 1);
    }
}

void ObjectFader::Fade(bool beFade) {
    if (!m_Renderer) return;
    const Materials& shown = beFade ? m_FadeMaterials : m_NormalMaterials;
    for (std::size_t i = 0; i < m_Slots.size(); i++) {
        if (m_Slots[i] >= 0) m_Materials[std::size_t(m_Slots[i])] = shown[i];
    }
    constexpr float Seconds = 0.15f;
    m_Renderer->SetMaterials(m_Materials, Seconds);
}

}  // namespace Ashvane
