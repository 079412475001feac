#pragma once

#include <vector>

namespace Ashvane::Engine {

// A value over time: cubic pieces between keys.
class Curve {
public:
    struct Key {
        float Time = 0, Value = 0, In = 0, Out = 0;  // tangents as value per second
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);  // in any order; keys of equal time keep theirs

    float operator()(float time) const;  // end keys hold outside the range; an empty curve gives 0
    int KeyCount() const { return int(m_Keys.size()); }
    float FirstTime() const { return m_Keys.empty() ? 0 : m_Keys.front().Time; }
    float LastTime() const { return m_Keys.empty() ? 0 : m_Keys.back().Time; }
    const std::vector<Key>& Keys() const { return m_Keys; }

    static Curve EaseInOut(float t0, float v0, float t1, float v1);  // smoothstep between two values
    static Curve Linear(float t0, float v0, float t1, float v1);
    static Curve Constant(float t0, float t1, float value);

private:
    std::vector<Key> m_Keys;
};

}  // namespace Ashvane::Engine
