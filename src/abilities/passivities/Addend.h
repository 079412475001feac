#pragma once

namespace Ashvane {

// What an effect adds to a value, worked out at each reading. Meanwhile it counts as 0, because it may depend on the
// value itself: 10 % more health are a share of the health without them.
class Addend {
public:
    template <class F> float Read(const F& workOut) {
        if (m_IsRead) return 0;
        const Reading reading(m_IsRead);
        return workOut();
    }

private:
    struct Reading {
        explicit Reading(bool& flag) : Flag(flag) { Flag = true; }
        ~Reading() { Flag = false; }
        Reading(const Reading&) = delete;
        Reading& operator=(const Reading&) = delete;

        bool& Flag;
    };

    bool m_IsRead = false;
};

}  // namespace Ashvane
