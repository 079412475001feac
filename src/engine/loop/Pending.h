#pragma once

#include <atomic>
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/Listener.h"
#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

struct Nothing {};
template <class T = Nothing> class Pending;
template <class T = Nothing> class Promise;

namespace Detail {

// The part of a result that doesn't depend on its type, for routines that wait for it.
class PendingBase {
public:
    virtual ~PendingBase() = default;
    bool Done() const { return m_Done.load(std::memory_order_acquire); }

protected:
    std::atomic<bool> m_Done{false};
};

// The shared state of one operation. Set once, from any thread. Listeners and waiting coroutines run on the main
// thread.
template <class T> class PendingState : public PendingBase, public std::enable_shared_from_this<PendingState<T>> {
public:
    void Set(T value) {
        m_Value.emplace(std::move(value));
        m_Done.store(true, std::memory_order_release);
    }
    void Fail(std::exception_ptr failure) {
        m_Failure = std::move(failure);
        m_Done.store(true, std::memory_order_release);
    }
    const T& Value() const {
        if (!Done()) throw Error("the result isn't there yet");
        if (m_Failure) std::rethrow_exception(m_Failure);
        return *m_Value;
    }
    std::exception_ptr Failure() const { return Done() ? m_Failure : nullptr; }

    void Add(Listener<const Pending<T>&> listener) {
        m_Waiters.push_back({std::move(listener), {}});
        if (m_Served) ServeLater();
    }
    void Add(std::coroutine_handle<> coroutine) { m_Waiters.push_back({{}, coroutine}); }

    // The last Promise ended without a result: waiting coroutines are destroyed, listeners are dropped.
    void Abandon() {
        const auto self = this->shared_from_this();
        for (Waiter& waiter : std::exchange(m_Waiters, {})) {
            if (waiter.Coroutine) waiter.Coroutine.destroy();
        }
    }

    void Serve() {  // calls listeners and resumes coroutines, in the order they were added
        m_Served = true;
        const auto self = this->shared_from_this();
        for (Waiter& waiter : std::exchange(m_Waiters, {})) {
            if (waiter.Coroutine) {
                waiter.Coroutine.resume();
            } else {
                Guard::Run([&] { waiter.Call(Pending<T>(self)); });
            }
        }
    }
    void ServeLater() {
        MainThread::Post([self = this->shared_from_this()] { self->Serve(); });
    }

private:
    struct Waiter {
        Listener<const Pending<T>&> Call;
        std::coroutine_handle<> Coroutine;
    };

    std::optional<T> m_Value;
    std::exception_ptr m_Failure;
    std::vector<Waiter> m_Waiters;
    bool m_Served = false;
};

}  // namespace Detail

// The shared result of one operation. Also the return type of coroutines that others can wait for.
template <class T> class Pending {
public:
    struct promise_type;

    Pending() = default;  // an empty one is never done
    explicit Pending(std::shared_ptr<Detail::PendingState<T>> state) : m_State(std::move(state)) {}

    bool Done() const { return m_State != nullptr && m_State->Done(); }
    bool Failed() const { return m_State != nullptr && m_State->Failure() != nullptr; }
    std::exception_ptr Failure() const { return m_State != nullptr ? m_State->Failure() : nullptr; }
    const T& Value() const {  // throws the failure, if there is one
        if (m_State == nullptr) throw Error("nothing was started");
        return m_State->Value();
    }

    // The listener is called once. When the result is already there, it is called in a later frame.
    void Then(Listener<const Pending&> listener) const {
        if (m_State != nullptr) m_State->Add(std::move(listener));
    }

    // Gives the result or throws the failure. Doesn't suspend when the result is already there.
    auto operator co_await() const {
        struct Awaiter {
            std::shared_ptr<Detail::PendingState<T>> State;
            using Result = std::conditional_t<std::is_copy_constructible_v<T>, T, const T&>;

            bool await_ready() const {
                if (State == nullptr) throw Error("nothing was started");
                return State->Done();
            }
            void await_suspend(std::coroutine_handle<> coroutine) { State->Add(coroutine); }
            Result await_resume() const { return State->Value(); }
        };
        return Awaiter{m_State};
    }

    std::shared_ptr<const Detail::PendingBase> State() const { return m_State; }

private:
    std::shared_ptr<Detail::PendingState<T>> m_State;
};

// Sets the result of a Pending. When the last copy ends without a result, listeners are never called and waiting
// coroutines are destroyed.
template <class T> class Promise {
public:
    Promise() : m_Maker(std::make_shared<Maker>()) {}

    Pending<T> Result() const { return Pending<T>(m_Maker->State); }

    // Call once, from any thread. Listeners run in the completions step of a later frame, never inside this call.
    void Set(T value) const {
        m_Maker->State->Set(std::move(value));
        m_Maker->State->ServeLater();
    }
    void Fail(std::exception_ptr failure) const {
        m_Maker->State->Fail(std::move(failure));
        m_Maker->State->ServeLater();
    }
    // For code that already runs in the completions step: listeners run inside this call.
    void SetNow(T value) const {
        m_Maker->State->Set(std::move(value));
        m_Maker->State->Serve();
    }
    void FailNow(std::exception_ptr failure) const {
        m_Maker->State->Fail(std::move(failure));
        m_Maker->State->Serve();
    }

private:
    struct Maker {
        std::shared_ptr<Detail::PendingState<T>> State = std::make_shared<Detail::PendingState<T>>();
        ~Maker() {
            if (!State->Done()) State->Abandon();
        }
    };
    std::shared_ptr<Maker> m_Maker;
};

namespace Detail {

template <class T> struct PendingReturn {
    std::shared_ptr<PendingState<T>> State = std::make_shared<PendingState<T>>();
    void return_value(T value) { State->Set(std::move(value)); }
};
template <> struct PendingReturn<Nothing> {
    std::shared_ptr<PendingState<Nothing>> State = std::make_shared<PendingState<Nothing>>();
    void return_void() { State->Set({}); }
};

template <class T> void LogFailure(const Pending<T>& result) {
    if (result.Failed()) Guard::Report(result.Failure());
}

}  // namespace Detail

// A coroutine runs at once up to its first wait. Its co_return resumes waiting coroutines and calls listeners at once.
// Pass arguments by value: references may dangle after the first wait.
template <class T> struct Pending<T>::promise_type : Detail::PendingReturn<T> {
    ~promise_type() {
        if (!this->State->Done()) this->State->Abandon();
    }
    Pending get_return_object() { return Pending(this->State); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
        this->State->Serve();
        return {};
    }
    void unhandled_exception() { this->State->Fail(std::current_exception()); }
};

// For results that nobody waits for: logs a failure.
template <class T> void Detach(const Pending<T>& result) { result.Then(Bind<&Detail::LogFailure<T>>()); }

}  // namespace Ashvane::Engine
