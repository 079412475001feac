#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// An axis-aligned box, as its two corners.
struct Extent {
    Vector3 Low, High;

    static Extent Of(const Bounds& bounds) { return {bounds.Center - bounds.Extents, bounds.Center + bounds.Extents}; }
    Extent Grown(Vector3 margin) const { return {Low - margin, High + margin}; }
    Extent Joined(const Extent& other) const {
        return {{std::min(Low.x, other.Low.x), std::min(Low.y, other.Low.y), std::min(Low.z, other.Low.z)},
                {std::max(High.x, other.High.x), std::max(High.y, other.High.y), std::max(High.z, other.High.z)}};
    }
    // `&` instead of `&&`: six comparisons cost less than mispredicted branches
    bool Meets(const Extent& other) const {
        return (Low.x <= other.High.x) & (Low.y <= other.High.y) & (Low.z <= other.High.z) & (other.Low.x <= High.x) &
               (other.Low.y <= High.y) & (other.Low.z <= High.z);
    }
    bool Holds(const Extent& other) const {
        return (Low.x <= other.Low.x) & (Low.y <= other.Low.y) & (Low.z <= other.Low.z) & (other.High.x <= High.x) &
               (other.High.y <= High.y) & (other.High.z <= High.z);
    }
    bool IsFinite() const { return std::isfinite(Surface()); }
    float Surface() const {  // half the surface, which is enough for comparing
        const Vector3 size = High - Low;
        return size.x * size.y + size.y * size.z + size.z * size.x;
    }
};

// A box moving along a direction, prepared for many tests against bounds.
class Sweep {
public:
    Sweep(Vector3 center, Vector3 half, Vector3 direction)
        : m_Center(center),
          m_Half(half),
          m_Inverse{Inverted(direction.x), Inverted(direction.y), Inverted(direction.z)} {}

    bool Meets(const Extent& extent, float length) const {
        const Vector3 low = extent.Low - m_Half - m_Center, high = extent.High + m_Half - m_Center;
        const float x0 = low.x * m_Inverse.x, x1 = high.x * m_Inverse.x;
        const float y0 = low.y * m_Inverse.y, y1 = high.y * m_Inverse.y;
        const float z0 = low.z * m_Inverse.z, z1 = high.z * m_Inverse.z;
        const float in = std::max(std::max(std::min(x0, x1), std::min(y0, y1)), std::max(std::min(z0, z1), 0.0f));
        const float out = std::min(std::min(std::max(x0, x1), std::max(y0, y1)), std::min(std::max(z0, z1), length));
        return in <= out;
    }

private:
    // Avoids 0 * infinity, which is NaN, for a ray parallel to a side.
    static float Inverted(float part) { return 1 / (std::abs(part) > 1e-20f ? part : std::copysign(1e-20f, part)); }

    Vector3 m_Center, m_Half, m_Inverse;
};

// A balanced tree of bounding boxes that finds the items near a query without testing each. Items can be added and
// removed at any time.
class BoundsTree {
public:
    int Add(const Extent& extent, int item);  // returns the leaf's number, which Remove takes
    void Remove(int leaf);

    // Calls visit(item) for each item whose extent overlaps the given one.
    template <class Visit> void VisitMeeting(const Extent& extent, Visit&& visit) const {
        Walk([&](const Extent& bounds) { return bounds.Meets(extent); }, visit);
    }

    // Calls visit(item) for each item whose extent the sweep hits within `length`. The visitor may shorten `length`
    // meanwhile.
    template <class Visit> void VisitAlong(const Sweep& sweep, const float& length, Visit&& visit) const {
        Walk([&](const Extent& bounds) { return sweep.Meets(bounds, length); }, visit);
    }

private:
    struct Node {
        Extent Bounds;
        std::array<int, 2> Children{-1, -1};  // of a leaf: the item and -1
        int Parent = -1;                      // of an unused node: the next unused one
        int Height = 0;

        bool IsLeaf() const { return Height == 0; }
    };

    template <class Test, class Visit> void Walk(Test&& test, Visit&& visit) const {
        std::array<int, 64> open;  // enough, since the tree is balanced
        int count = 0;
        if (m_Root >= 0) open[count++] = m_Root;
        while (count > 0) {
            const Node& node = m_Nodes[open[--count]];
            if (!test(node.Bounds)) continue;
            if (node.IsLeaf()) {
                visit(node.Children[0]);
            } else {
                open[count++] = node.Children[0];
                open[count++] = node.Children[1];
            }
        }
    }
    int Take();
    void Insert(int leaf);
    void Detach(int leaf);
    int BestNeighbour(const Extent& extent) const;
    void Replace(int parent, int child, int by);
    void RefitFrom(int node);
    int Balance(int node);
    void Refit(int node);

    std::vector<Node> m_Nodes;
    int m_Root = -1, m_Free = -1;
};

}  // namespace Ashvane::Engine
