#pragma once

namespace Ashvane::Engine {

// While it lives, lookups of `Host` get no answer, as in a tunnel. They fail when it ends.
class SilentLookups {
public:
    static constexpr const char* Host = "silent.test";

    SilentLookups();
    ~SilentLookups();
    SilentLookups(const SilentLookups&) = delete;
    SilentLookups& operator=(const SilentLookups&) = delete;

    void Await(int count) const;  // until so many lookups wait for an answer
    int Waiting() const;
};

}  // namespace Ashvane::Engine
