/*
 * Turns bodies into a Recast heightfield, a grid of columns with solid spans. FillColumns fits the
 * grid around all bodies, then Filler probes those without a triangle mesh from above and below at
 * each cell's middle, collects the spans of one row and merges them before writing. Triangle
 * meshes come last and are rasterized directly into the same field. Surfaces that are too steep or
 * forbidden are still entered, with RC_NULL_AREA, so that they block without being walkable.
 */
#include "engine/navigation/Columns.h"

#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

constexpr float Steep = 0.7f;  // surfaces whose normal has a smaller y aren't walkable: steeper than 45 degrees
constexpr float CellSize = 0.15f;
constexpr float CellHeight = 0.1f;
constexpr int MostCells = 1000;  // along a side: a larger scene gets larger cells

struct Span {  // heights in cells
    int Low, High, Area;
};

// Fills the grid row by row. Each column takes the bodies above the middle of its cell.
class Filler {
public:
    // The field must have been created already, because its width sets the number of row buffers.
    explicit Filler(rcHeightfield& field) : m_Field(field), m_Row(field.width) {}

    void Fill(const std::vector<WalkBody>& bodies) {
        std::vector<Bounds> reaches;
        reaches.reserve(bodies.size());
        for (const WalkBody& body : bodies) reaches.push_back(body.Form.Reach());
        for (int z = 0; z < m_Field.height; z++) {
            for (std::size_t i = 0; i < bodies.size(); i++) {
                if (bodies[i].Form.Mesh == nullptr) AddToRow(bodies[i], reaches[i], z);
            }
            for (int x = 0; x < m_Field.width; x++) EndColumn(x, z);
        }
        for (const WalkBody& body : bodies) {
            if (body.Form.Mesh != nullptr) AddMesh(body);
        }
    }

private:
    // Axis 0 is x and 2 is z. With cells of 0.15, cell 0 has its middle 0.075 from the grid's
    // edge.
    float MiddleOf(int cell, int axis) const {
        return m_Field.bmin[axis] + (static_cast<float>(cell) + 0.5f) * m_Field.cs;
    }

    void AddToRow(const WalkBody& body, const Bounds& reach, int z) {
        const Vector3 low = reach.Center - reach.Extents, high = reach.Center + reach.Extents;
        const float middle = MiddleOf(z, 2);
        // The margin of one cell is for the widening below, which can push a turned box out of its
        // reach by up to 0.71 cells. The range of x gets the same margin and is then clamped to
        // the grid.
        if (middle < low.z - m_Field.cs || middle > high.z + m_Field.cs) return;
        RoundedBox box = body.Form.Box;
        if (box.Radius == 0) {  // widened, so that a thin wall doesn't fall between two columns
            box.Half.x = std::max(box.Half.x, m_Field.cs / 2);
            box.Half.z = std::max(box.Half.z, m_Field.cs / 2);
        }
        const int first = static_cast<int>((low.x - m_Field.bmin[0]) / m_Field.cs) - 1;
        const int last = static_cast<int>((high.x - m_Field.bmin[0]) / m_Field.cs) + 1;
        for (int x = std::max(first, 0); x <= std::min(last, m_Field.width - 1); x++) {
            // Both probes start one unit outside the body. For a body from 0 to 2, above.y is 3
            // and fall is 1, so the top is 2; below.y is -1 and rise is 1, so the bottom is 0.
            const Vector3 above{MiddleOf(x, 0), high.y + 1, middle}, below{above.x, low.y - 1, middle}, down{0, -1, 0};
            const float fall = DistanceTo(box, above, 0, down, Never);
            if (fall == Never) continue;
            const bool isSteep = ContactAt(box, above, 0, down, fall).Normal.y < Steep;
            const float rise = DistanceTo(box, below, 0, -down, Never);
            AddSpan(x, below.y + rise, above.y - fall, isSteep ? RC_NULL_AREA : body.Area);
        }
    }

    void AddSpan(int x, float low, float high, int area) {
        constexpr float Even = 0.01f;  // tolerance, so that rounding errors don't lift a floor to the next cell
        const int from = static_cast<int>(std::floor((low - m_Field.bmin[1]) / m_Field.ch + Even));
        const int to = static_cast<int>(std::ceil((high - m_Field.bmin[1]) / m_Field.ch - Even));
        // A span is at least one cell high, so flat bodies don't vanish: with the grid's bottom at
        // 0, one from 0.5 to 0.5 gives from = 5 and to = 5, stored as 5 to 6.
        m_Row[x].push_back({from, std::max(to, from + 1), area});
    }

    // Merges spans that touch. Of two tops at the same height the later area counts.
    void EndColumn(int x, int z) {
        std::vector<Span>& spans = m_Row[x];
        // The merge compares a span only with the block collected so far, which needs rising Low
        // values. Spans 0 to 2 and 2 to 5 become 0 to 5 with the second one's area, and a
        // following 3 to 4 disappears inside it.
        std::ranges::sort(spans, {}, &Span::Low);
        for (std::size_t i = 0; i < spans.size();) {
            Span whole = spans[i++];
            for (; i < spans.size() && spans[i].Low <= whole.High; i++) {
                if (spans[i].High < whole.High) continue;
                whole.Area = spans[i].High > whole.High ? spans[i].Area : std::max(whole.Area, spans[i].Area);
                whole.High = spans[i].High;
            }
            const auto height = [](int cell) {
                return static_cast<unsigned short>(Clamp(cell, 0, RC_SPAN_MAX_HEIGHT));
            };
            // Replaced only after the merge: RC_NULL_AREA is 0 and would lose to a walkable area
            // at the same height in the std::max above.
            const int area = whole.Area == WalkBody::Forbidden ? RC_NULL_AREA : whole.Area;
            rcAddSpan(&m_Context, m_Field, x, z, height(whole.Low), height(whole.High),
                      static_cast<unsigned char>(area), 0);
        }
        spans.clear();
    }

    void AddMesh(const WalkBody& body) {
        const RoundedBox& box = body.Form.Box;
        for (const Triangle& triangle : body.Form.Mesh->Triangles()) {
            Triangle placed;
            for (int i = 0; i < 3; i++) placed[i] = box.Center + box.ToWorld(triangle[i]);
            // The normal follows from the order of the corners, so a triangle that faces down has
            // a negative y and isn't walkable. It is only rotated, not moved by the box's centre.
            const Vector3 normal = Normalize(Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));
            const bool walkable = box.ToWorld(normal).y >= Steep && body.Area != WalkBody::Forbidden;
            // Passes each corner as three consecutive floats. The final 1 lets tops up to one cell
            // apart share the higher area number, whereas EndColumn's 0 demands equal tops.
            rcRasterizeTriangle(&m_Context, &placed[0].x, &placed[1].x, &placed[2].x,
                                static_cast<unsigned char>(walkable ? body.Area : RC_NULL_AREA), m_Field, 1);
        }
    }

    rcHeightfield& m_Field;
    rcContext m_Context{false};
    std::vector<std::vector<Span>> m_Row;  // spans of the row that is being filled, by column
};

}  // namespace

// Needs at least one body, since the first one starts the extent; FillColumns returns before this
// when there are none.
Extent ReachOf(const std::vector<WalkBody>& bodies) {
    Extent extent = Extent::Of(bodies[0].Form.Reach());
    for (const WalkBody& body : bodies) extent = extent.Joined(Extent::Of(body.Form.Reach()));
    return extent;
}

Columns FillColumns(const std::vector<WalkBody>& bodies) {
    Columns columns(nullptr, rcFreeHeightField);
    if (bodies.empty()) return columns;
    const Extent extent = ReachOf(bodies);
    const Vector3 size = extent.High - extent.Low;
    // Cells grow once a side exceeds 150 units: a scene 300 units long gets cells of 0.3.
    const float cell = std::max(CellSize, std::max(size.x, size.z) / MostCells);
    // Snaps the low corner down to a multiple of the step, so -0.2 with cells of 0.15 becomes
    // -0.3. The 0.01 keeps a value that is already a multiple from slipping a whole step lower.
    const auto below = [](float height, float step) { return std::floor(height / step + 0.01f) * step; };
    const std::array<float, 3> low{below(extent.Low.x, cell), below(extent.Low.y, CellHeight),
                                   below(extent.Low.z, cell)};
    const std::array<float, 3> high{extent.High.x, extent.High.y, extent.High.z};
    const int width = static_cast<int>(std::ceil((high[0] - low[0]) / cell - 0.01f));
    const int depth = static_cast<int>(std::ceil((high[2] - low[2]) / cell - 0.01f));
    rcContext context(false);
    columns.reset(rcAllocHeightfield());
    // Bodies without any width or depth would give 0 cells, so each side gets at least one.
    if (columns == nullptr || !rcCreateHeightfield(&context, *columns, std::max(width, 1), std::max(depth, 1),
                                                   low.data(), high.data(), cell, CellHeight)) {
        throw Error("no memory for a navigation mesh");
    }
    Filler(*columns).Fill(bodies);
    return columns;
}

}  // namespace Ashvane::Engine
