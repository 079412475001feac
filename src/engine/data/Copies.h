#pragma once

#include <vector>

namespace Ashvane::Engine {

class Tracked;

// Maps originals to their copies while a tree of objects is copied.
class Copies {
public:
    void Add(const Tracked& original, Tracked& copy);  // of the same class
    Tracked* Find(int instanceId) const;               // of the original; nullptr when it has no copy
    void Clear() { m_Pairs.clear(); }                  // keeps the memory for the next tree

private:
    struct Pair {
        int Original = 0;
        Tracked* Copy = nullptr;
    };
    std::vector<Pair> m_Pairs;  // sorted by the original's id
};

}  // namespace Ashvane::Engine
