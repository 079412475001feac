#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

class Routine;

// What a routine waits for. Immutable: one object may serve any number of routines.
class Wait {
public:
    enum class Kind { Frame, Seconds, FixedStep, EndOfFrame, Routine, Result };

    static Wait Frame() { return Wait(Kind::Frame); }  // the next frame, whatever pass the wait began in
    static Wait Seconds(float gameSeconds);            // resumes in the first later frame in which that time has passed
    static Wait FixedStep() { return Wait(Kind::FixedStep); }    // after the trigger callbacks of the next fixed step
    static Wait EndOfFrame() { return Wait(Kind::EndOfFrame); }  // after drawing
    static Wait For(Routine inner);                              // until the inner routine has ended
    template <class T> static Wait For(const Pending<T>& result) {
        Wait wait(Kind::Result);
        wait.m_Result = result.State();
        return wait;
    }

    Kind Which() const { return m_Kind; }
    float Length() const { return m_Seconds; }
    Engine::Routine* Inner() const { return m_Routine.get(); }
    const std::shared_ptr<const Detail::PendingBase>& Result() const { return m_Result; }
    bool ResultThere() const { return m_Result != nullptr && m_Result->Done(); }

private:
    explicit Wait(Kind kind) : m_Kind(kind) {}

    Kind m_Kind;
    float m_Seconds = 0;
    std::shared_ptr<Engine::Routine> m_Routine;
    std::shared_ptr<const Detail::PendingBase> m_Result;
};

// Return type of functions that `co_yield` a Wait. StartRoutine starts it. Pass arguments by value: references may
// dangle after the first wait.
class Routine {
public:
    struct promise_type {
        Wait Current = Wait::Frame();
        std::exception_ptr Failure;   // an error that left the routine
        std::exception_ptr Incoming;  // an inner routine's error, to be thrown at the co_yield

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }
        auto yield_value(Wait wait) {
            Current = std::move(wait);
            struct Awaiter {
                promise_type& Promise;
                bool await_ready() const noexcept { return false; }
                void await_suspend(std::coroutine_handle<>) const noexcept {}
                void await_resume() const {
                    if (Promise.Incoming) std::rethrow_exception(std::exchange(Promise.Incoming, nullptr));
                }
            };
            return Awaiter{*this};
        }
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : m_Code(std::exchange(other.m_Code, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_Code, other.m_Code);
        return *this;
    }
    ~Routine() {
        if (m_Code) m_Code.destroy();
    }

    explicit operator bool() const { return m_Code != nullptr; }
    // Runs to the next wait. False when the routine has ended. Throws the error that left the routine.
    bool Step();
    const Wait& Current() const { return m_Code.promise().Current; }
    void Throw(std::exception_ptr error) { m_Code.promise().Incoming = std::move(error); }  // at the next Step

private:
    explicit Routine(std::coroutine_handle<promise_type> code) : m_Code(code) {}
    std::coroutine_handle<promise_type> m_Code;
};

}  // namespace Ashvane::Engine
