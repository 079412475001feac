#pragma once

#include "engine/base/Identity.h"

namespace Ashvane::Engine {

// Base of all objects that a Ref, a Lease or a Listener can refer to.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&);                              // a copy gets an identity of its own
    Tracked& operator=(const Tracked&) { return *this; }  // keeps it NOLINT(bugprone-unhandled-self-assignment)
    virtual ~Tracked();

    int InstanceId() const { return m_Id; }  // never 0, never used again while the process lives
    unsigned Run() const { return m_Identity->Run.load(std::memory_order_relaxed); }
    void EndRun();  // a pooled object goes back to its pool: its Leases and Listeners become invalid
    IdentityMark Mark() const { return {m_Identity, m_Id, Run()}; }

protected:
    void Forget();    // references read as nullptr from now on, before the memory is freed
    void Remember();  // they work again

private:
    Identity* m_Identity;
    int m_Id;
};

}  // namespace Ashvane::Engine
