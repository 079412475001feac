#pragma once

#include "engine/base/Listener.h"

namespace Ashvane::Engine {

// Listeners that end together, whatever events they were added to. The group is a field of their receiver:
//
//     hero.OnHurtBegin += m_Listeners.Bind<&Bar::Shrink>(*this);
//     ...
//     m_Listeners.End();
class ListenerGroup : public Tracked {
public:
    // Like `Engine::Bind`, but the listener lasts until `End` or the group's destruction.
    template <auto Method, class C> auto Bind(C& receiver) const {
        return Make<Method>(receiver, decltype(Engine::Bind<Method>(receiver))());
    }
    void End() { EndRun(); }  // listeners that are bound afterwards are called again

private:
    template <auto Method, class C, class... A> Listener<A...> Make(C& receiver, const Listener<A...>&) const {
        const auto call = [](void* target, A... arguments) {
            (static_cast<C*>(target)->*Method)(std::forward<A>(arguments)...);
        };
        return Listener<A...>(call, &receiver, Mark(), &Detail::MethodTag<Method>, nullptr);
    }
};

}  // namespace Ashvane::Engine
