#pragma once

#include "core/events/AbstractNiceDelegate.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// The listeners of one object's event: `actor.OnHurtBegin += Bind<&Bar::Shrink>(*this);`
// Records are passed as `const DamageResult&`, so that all listeners share one copy.
template <class... A> class NiceDelegate : public AbstractNiceDelegate<Engine::Listener<A...>> {
public:
    void Invoke(A... arguments) { this->Raise(arguments...); }

    NiceDelegate& operator+=(Engine::Listener<A...> listener) {
        this->AddListener(std::move(listener));
        return *this;
    }
    NiceDelegate& operator-=(const Engine::Listener<A...>& listener) {
        this->RemoveListener(listener);
        return *this;
    }
};

}  // namespace Ashvane
