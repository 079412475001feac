#pragma once

#include "engine/base/Identity.h"

namespace Ashvane::Engine {

// Whatever a Ref, a Lease or a Listener may name.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&);                              // a copy gets an identity of its own
    Tracked& operator=(const Tracked&) { return *this; }  // and keeps it NOLINT(bugprone-unhandled-self-assignment)
    virtual ~Tracked();

    int InstanceId() const { return m_Id; }  // never 0, never used again while the process lives
    unsigned Run() const { return m_Identity->Run.load(std::memory_order_relaxed); }
    void EndRun();  // for pooled things: when it goes back to its pool, every Lease and Listener of this run lapses
    IdentityMark Mark() const { return {m_Identity, m_Id, Run()}; }

protected:
    void Forget();  // references read none from here on, though the memory is still there

private:
    Identity* m_Identity;
    int m_Id;
};

}  // namespace Ashvane::Engine
