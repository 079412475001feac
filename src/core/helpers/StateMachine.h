#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/base/Log.h"

namespace Ashvane {

// A state of a machine. The concrete machine calls the per-pass hooks.
template <class TOwner, class TMachine> class State {
public:
    virtual ~State() = default;

    void Enter(TMachine& machine) {
        m_Machine = &machine;
        m_Owner = machine.Owner();
        OnEnter();
    }
    void Exit() { OnExit(); }

    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnFixedUpdate() {}

protected:
    TMachine* m_Machine = nullptr;  // the machine that entered this state last
    TOwner* m_Owner = nullptr;
};

// Keeps its owner in one state at a time. TMachineSelf is the concrete machine; it doesn't own the states.
template <class TOwner, class TMachineSelf> class StateMachine {
public:
    using StateType = State<TOwner, TMachineSelf>;

    virtual ~StateMachine() = default;

    TOwner* Owner() const { return m_Owner; }
    StateType* CurrentState() const { return m_CurrentState; }

    virtual void SetOwner(TOwner& owner) {  // sets the owner and enters the default state
        m_Owner = &owner;
        Init();
        Begin(GetDefaultState());
    }
    virtual void Destroy() {
        if (m_CurrentState != nullptr) m_CurrentState->Exit();
        CustomDestroy();
        m_CurrentState = nullptr;
    }

    // May enter the current state again. For nullptr, a state of this class is taken from `ObjectPool`, and not
    // returned to it.
    template <class TState> void ChangeState(TState* newState) {
        if (newState == nullptr) newState = &ObjectPool<TState>::Get();
        if (m_CurrentState != nullptr) {
            m_CurrentState->Exit();
        } else {
            Engine::Log::Write(Engine::LogLevel::Error, "current state is null, fail to exit state!");
        }
        Begin(*newState);
    }

protected:
    virtual StateType& GetDefaultState() = 0;
    virtual void Init() {}           // called before the default state is entered
    virtual void CustomDestroy() {}  // called after the last state was left

private:
    friend TMachineSelf;
    StateMachine() = default;

    void Begin(StateType& state) {
        m_CurrentState = &state;
        state.Enter(static_cast<TMachineSelf&>(*this));
    }

    TOwner* m_Owner = nullptr;
    StateType* m_CurrentState = nullptr;
};

}  // namespace Ashvane
