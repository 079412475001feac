#include "engine/render/GroundShadowMap.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <future>
#include <limits>

namespace Ashvane::Engine {

namespace {

constexpr int Size = 512;         // texels along a side
constexpr unsigned StillFor = 3;  // frames that an object must be still: moving ones would cause an update every frame
constexpr float LowPart = 0.8f;   // metres: only parts below this height block the light from the sky
constexpr float EdgeWidth = 0.06f, SkyWidth = 0.5f;  // widths of the soft edges, in world units

using Layer = std::vector<float>;  // from 0 (open) to 1 (covered)

std::size_t At(int row, int column) { return std::size_t(row) * Size + std::size_t(column); }

// Marks the texels whose centre is in the triangle, whatever its winding.
void Cover(Layer& layer, const std::array<Vector2, 3>& corners) {
    const auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
    // The first texel whose centre isn't before this position.
    const auto from = [](float position) { return int(std::ceil(Clamp(position, 0.0f, float(Size)) - 0.5f)); };
    for (int row = from(low); row < from(high); row++) {
        const float y = float(row) + 0.5f;
        float left = Size, right = 0;
        for (std::size_t i = 0; i < 3; i++) {
            const Vector2 a = corners[i], b = corners[(i + 1) % 3];
            if ((a.y <= y) == (b.y <= y)) continue;
            const float x = a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y);
            left = std::min(left, x), right = std::max(right, x);
        }
        if (const int first = from(left), end = from(right); first < end) {
            std::fill_n(layer.begin() + std::ptrdiff_t(At(row, first)), end - first, 1.0f);
        }
    }
}

// Box blur along the columns. Adds whole rows at a time, which the compiler turns into vector instructions.
void SoftenColumns(const Layer& layer, Layer& soft, int radius) {
    const float share = 1 / float(2 * radius + 1);
    std::array<float, Size> sums{};  // of the texels within the radius, for each column
    const auto forEachColumn = [](auto&& change) {
        for (int column = 0; column < Size; column++) change(column);
    };
    for (int row = -radius; row < Size; row++) {
        const int entering = row + radius, leaving = row - radius - 1;
        if (entering < Size) forEachColumn([&](int column) { sums[column] += layer[At(entering, column)]; });
        if (leaving >= 0) forEachColumn([&](int column) { sums[column] -= layer[At(leaving, column)]; });
        if (row >= 0) forEachColumn([&](int column) { soft[At(row, column)] = sums[column] * share; });
    }
}

void Transpose(const Layer& layer, Layer& transposed) {
    constexpr int Block = 16;  // rows that stay in the processor's cache while their columns are written
    for (int first = 0; first < Size; first += Block) {
        for (int column = 0; column < Size; column++) {
            for (int row = first; row < first + Block; row++) transposed[At(column, row)] = layer[At(row, column)];
        }
    }
}

// Two blurs in each direction come close to a soft, round one.
void Soften(Layer& layer, Layer& spare, int radius) {
    for (int direction = 0; direction < 2; direction++) {
        SoftenColumns(layer, spare, radius);
        SoftenColumns(spare, layer, radius);
        Transpose(layer, spare);
        std::swap(layer, spare);
    }
}

// Marks the ground that the figure covers when its parts fall down by this way for each metre of their height.
// Triangles that are higher than `reach` cover nothing.
void AddShadow(Layer& layer, const Figure& figure, Vector3 corner, float scale, Vector2 fall, float reach) {
    std::vector<Vector3> positions;
    for (const MeshPart& part : figure.Shape->Meshes[std::size_t(figure.Mesh)].Parts) {
        positions.clear();
        for (const Vector3 position : part.Positions) {
            positions.push_back(TransformPoint(figure.World, {-position.x, position.y, position.z}) - corner);
        }
        for (std::size_t i = 0; i + 2 < part.Indices.size(); i += 3) {
            std::array<Vector2, 3> fallen;
            float lowest = reach;
            for (std::size_t each = 0; each < 3; each++) {
                const Vector3 position = positions[part.Indices[i + each]];
                fallen[each] = (Vector2{position.x, position.z} + fall * std::max(position.y, 0.0f)) * scale;
                lowest = std::min(lowest, position.y);
            }
            if (lowest < reach) Cover(layer, fallen);
        }
    }
}

}  // namespace

GroundShadowMap::GroundShadowMap(bool full) : m_Full(full), m_Picture(Size, Size) {}

bool IsFloor(const Figure& figure, float ground) {
    const Bounds& reach = figure.Shape->Reach;
    const Vector3 top = TransformPoint(figure.World, reach.Center + Vector3{0, reach.Extents.y, 0});
    return figure.Bones.empty() && std::abs(top.y - ground) < 0.15f &&
           std::min(reach.Extents.x, reach.Extents.z) > 0.5f;
}

bool GroundShadowMap::Update(const FrameData& frame) {
    m_Frame++;
    const std::vector<const Figure*> standing = Standing(frame);
    std::vector<int> ids;
    for (const Figure* figure : standing) ids.push_back(figure->Id);
    if (ids == m_Drawn && frame.SceneSun.Direction == m_Sun) return false;
    m_Drawn = std::move(ids);
    m_Sun = frame.SceneSun.Direction;
    FindArea(frame);
    Draw(standing, frame);
    return true;
}

// A figure that fades while it stands still, as an arch before the hero does, keeps its shadow.
std::vector<const Figure*> GroundShadowMap::Standing(const FrameData& frame) {
    const bool isNewRoom =
        std::ranges::none_of(frame.Figures, [this](const Figure& figure) { return m_Known.contains(figure.Id); });
    std::vector<const Figure*> standing;
    for (const Figure& figure : frame.Figures) {
        if ((!figure.Bones.empty() && !m_Full) || figure.OwnLight || IsFloor(figure, frame.Ground)) continue;
        auto known = m_Known.find(figure.Id);
        if (known == m_Known.end() || std::memcmp(&known->second.World, &figure.World, sizeof(Matrix4)) != 0) {
            if (!StandsInRoom(figure, frame.Ground) || !BlocksLight(figure, 0)) continue;
            const Known now{figure.World, isNewRoom ? 0 : m_Frame + StillFor, 0};
            known = m_Known.insert_or_assign(figure.Id, now).first;
        }
        known->second.Seen = m_Frame;
        if (m_Frame >= known->second.From) standing.push_back(&figure);
    }
    std::erase_if(m_Known, [this](const auto& entry) { return entry.second.Seen != m_Frame; });
    return standing;
}

// The smallest square area that contains all floors.
void GroundShadowMap::FindArea(const FrameData& frame) {
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const Figure& figure : frame.Figures) {
        if (!IsFloor(figure, frame.Ground)) continue;
        const Vector3 middle = TransformPoint(figure.World, figure.Shape->Reach.Center);
        const float reach = Length(figure.Shape->Reach.Extents);
        low = {std::min(low.x, middle.x - reach), std::min(low.y, middle.z - reach)};
        high = {std::max(high.x, middle.x + reach), std::max(high.y, middle.z + reach)};
    }
    const float side = std::max({high.x - low.x, high.y - low.y, 1.0f});
    m_Area = {low.x, low.y, side, side};
}

void GroundShadowMap::Draw(const std::vector<const Figure*>& standing, const FrameData& frame) {
    const float scale = Size / m_Area.Width;
    const Vector3 corner{m_Area.X, frame.Ground, m_Area.Y};
    const auto draw = [&](Shadows& shadows, Vector2 fall, float reach, float edge) {
        shadows.Ground.assign(std::size_t(Size) * Size, 0);
        shadows.Spare.resize(shadows.Ground.size());
        for (const Figure* figure : standing) {
            if (figure->Bones.empty() || &shadows == &m_Sunless) {
                AddShadow(shadows.Ground, *figure, corner, scale, fall, reach);
            }
        }
        Soften(shadows.Ground, shadows.Spare, std::max(int(edge * scale), 1));
    };
    const std::future<void> skyless = std::async([&] { draw(m_Skyless, {}, LowPart, SkyWidth); });
    const float slope = std::min(m_Sun.y, -0.3f);  // limits the length of shadows when the sun is low
    draw(m_Sunless, Vector2{m_Sun.x, m_Sun.z} * (-1 / slope), std::numeric_limits<float>::infinity(), EdgeWidth);
    skyless.wait();
    const std::span<Rgba> texels = m_Picture.ChangeAll();
    for (std::size_t i = 0; i < texels.size(); i++)
        texels[i] = ToRgba({m_Sunless.Ground[i], m_Skyless.Ground[i], 0, 1});
}

}  // namespace Ashvane::Engine
