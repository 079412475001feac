#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Ref.h"
#include "engine/loop/Pending.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

enum class RequestStatus { None, Succeeded, Failed };

namespace Detail {

// The shared state of one request. Releasing it before the result has arrived releases the result on arrival.
template <class T> struct RequestState {
    RequestStatus Status = RequestStatus::None;
    Ref<T> Result;
    bool Released = false;
    // The completion owns the promise, so dropping the completion also ends coroutines that wait for it.
    Pending<T*> Answer;

    T* Get() const { return Result.Get(); }
};
template <class T> struct RequestState<std::vector<T*>> {
    RequestStatus Status = RequestStatus::None;
    std::vector<T*> Result;
    bool Released = false;
    Pending<std::vector<T*>*> Answer;

    std::vector<T*>* Get() { return Status == RequestStatus::Succeeded ? &Result : nullptr; }
};

}  // namespace Detail

// Names one request; cheap to copy.
template <class T> class Request {
public:
    using State = Detail::RequestState<T>;

    Request() = default;
    explicit Request(std::shared_ptr<State> state) : m_State(std::move(state)) {}

    RequestStatus Status() const { return m_State ? m_State->Status : RequestStatus::None; }
    T* Result() const { return m_State ? m_State->Get() : nullptr; }  // nullptr until the request has succeeded
    Pending<T*> Pended() const { return m_State ? m_State->Answer : Pending<T*>(); }
    const std::shared_ptr<State>& Shared() const { return m_State; }

private:
    std::shared_ptr<State> m_State;
};

}  // namespace Ashvane::Engine
