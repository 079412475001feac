/*
 * Gives out texels for writing and notes which rows the renderer must upload again. Prepared
 * layers are dropped on each such access, as they would show the old texels.
 */
#include "engine/render/Pixels.h"

#include <algorithm>

namespace Ashvane::Engine {

std::span<Rgba> Pixels::ChangeRow(int row) {
    m_Layers.clear();
    const bool none = m_Changed.First == m_Changed.End;
    // One range covers all changes: rows 2 and 7 give 2 to 8, with the rows between.
    m_Changed.First = none ? row : std::min(m_Changed.First, row);
    m_Changed.End = none ? row + 1 : std::max(m_Changed.End, row + 1);
    return std::span(m_Texels).subspan(std::size_t(row) * m_Width, m_Width);
}

void Pixels::Take(Pixels other) {
    m_Width = other.m_Width, m_Height = other.m_Height;
    m_Texels = std::move(other.m_Texels);
    m_Changed = {0, m_Height};
    m_Layers = std::move(other.m_Layers);
}

std::span<Rgba> Pixels::ChangeAll() {
    m_Layers.clear();
    m_Changed = {0, m_Height};
    return m_Texels;
}

}  // namespace Ashvane::Engine
