#pragma once

#include "core/events/AbstractNiceDelegate.h"
#include "engine/base/Listener.h"

namespace Ashvane {

// Tells the listeners of one object what happens to it: `actor.OnHurtBegin += Bind<&Bar::Shrink>(*this);`
// The arguments are the listeners' own: records as `const DamageResult&`, which serves as everybody's copy.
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
