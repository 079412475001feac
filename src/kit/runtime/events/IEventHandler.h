#pragma once

#include <utility>

#include "engine/base/Listener.h"
#include "engine/base/Tracked.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Receives events of one class. Implementing classes must derive from Tracked, so that destroyed handlers get no
// events.
template <class Type> class IEventHandler {
public:
    virtual ~IEventHandler() = default;
    virtual void OnNotify(const Type& message) = 0;
    virtual bool IsGone() const { return false; }  // true: its receiver was destroyed, so an event has no effect
};

// A handler that calls a listener.
template <class Type> class EventFunctor : public IEventHandler<Type>, public Engine::Tracked {
public:
    explicit EventFunctor(Engine::Listener<const Type&> action) : functor(std::move(action)) {}
    void OnNotify(const Type& message) override { functor(message); }
    bool IsGone() const override { return functor.Gone(); }

    Engine::Listener<const Type&> functor;
};

}  // namespace Halvexkit
