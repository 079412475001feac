#include "engine/physics/BoundsTree.h"

namespace Ashvane::Engine {

int BoundsTree::Add(const Extent& extent, int item) {
    const int leaf = Take();
    m_Nodes[leaf].Bounds = extent;
    m_Nodes[leaf].Children[0] = item;
    Insert(leaf);
    return leaf;
}

void BoundsTree::Remove(int leaf) {
    Detach(leaf);
    m_Nodes[leaf].Parent = m_Free;
    m_Free = leaf;
}

int BoundsTree::Take() {
    if (m_Free < 0) {
        m_Nodes.emplace_back();
        return static_cast<int>(m_Nodes.size()) - 1;
    }
    const int node = m_Free;
    m_Free = m_Nodes[node].Parent;
    m_Nodes[node] = {};
    return node;
}

void BoundsTree::Insert(int leaf) {
    if (m_Root < 0) {
        m_Root = leaf;
        m_Nodes[leaf].Parent = -1;
        return;
    }
    const int neighbour = BestNeighbour(m_Nodes[leaf].Bounds);
    const int joint = Take();
    const int above = m_Nodes[neighbour].Parent;
    m_Nodes[joint].Children = {neighbour, leaf};
    m_Nodes[joint].Parent = above;
    Replace(above, neighbour, joint);
    m_Nodes[neighbour].Parent = m_Nodes[leaf].Parent = joint;
    RefitFrom(joint);
}

void BoundsTree::Detach(int leaf) {
    const int joint = m_Nodes[leaf].Parent;
    if (joint < 0) {
        m_Root = -1;
        return;
    }
    const auto& children = m_Nodes[joint].Children;
    const int neighbour = children[0] == leaf ? children[1] : children[0];
    const int above = m_Nodes[joint].Parent;
    Replace(above, joint, neighbour);
    m_Nodes[neighbour].Parent = above;
    m_Nodes[joint].Parent = m_Free;
    m_Free = joint;
    RefitFrom(above);
}

// Finds the place where the surfaces of the tree's boxes grow least, since queries then visit the fewest nodes.
int BoundsTree::BestNeighbour(const Extent& extent) const {
    int node = m_Root;
    while (!m_Nodes[node].IsLeaf()) {
        const Extent& bounds = m_Nodes[node].Bounds;
        const float joined = bounds.Joined(extent).Surface();
        // The growth of this node if the new leaf goes anywhere below it.
        const float grown = joined - bounds.Surface();
        const auto cost = [&](int child) {
            const Node& below = m_Nodes[child];
            const float surface = below.Bounds.Joined(extent).Surface();
            return grown + surface - (below.IsLeaf() ? 0 : below.Bounds.Surface());
        };
        const auto [first, second] = m_Nodes[node].Children;
        const float firstCost = cost(first), secondCost = cost(second);
        if (joined < firstCost && joined < secondCost) break;
        node = firstCost < secondCost ? first : second;
    }
    return node;
}

void BoundsTree::Replace(int parent, int child, int by) {
    if (parent < 0) {
        m_Root = by;
        return;
    }
    auto& children = m_Nodes[parent].Children;
    children[children[0] == child ? 0 : 1] = by;
}

void BoundsTree::RefitFrom(int node) {
    while (node >= 0) {
        node = Balance(node);
        Refit(node);
        node = m_Nodes[node].Parent;
    }
}

void BoundsTree::Refit(int node) {
    const Node &first = m_Nodes[m_Nodes[node].Children[0]], &second = m_Nodes[m_Nodes[node].Children[1]];
    m_Nodes[node].Bounds = first.Bounds.Joined(second.Bounds);
    m_Nodes[node].Height = 1 + std::max(first.Height, second.Height);
}

// Tree rotation: when one child is two levels higher than the other, it takes its parent's place and gives the parent
// the lower of its own children. Returns the node that is now on top.
int BoundsTree::Balance(int node) {
    const auto [first, second] = m_Nodes[node].Children;
    const int difference = m_Nodes[first].Height - m_Nodes[second].Height;
    if (std::abs(difference) < 2) return node;
    const int higher = difference > 0 ? first : second;
    auto& grandchildren = m_Nodes[higher].Children;
    const int lower = m_Nodes[grandchildren[0]].Height < m_Nodes[grandchildren[1]].Height ? 0 : 1;
    const int moved = std::exchange(grandchildren[lower], node);
    Replace(m_Nodes[node].Parent, node, higher);
    m_Nodes[higher].Parent = m_Nodes[node].Parent;
    m_Nodes[node].Parent = higher;
    Replace(node, higher, moved);
    m_Nodes[moved].Parent = node;
    Refit(node);
    return higher;
}

}  // namespace Ashvane::Engine
