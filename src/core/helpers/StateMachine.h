#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/base/Log.h"

namespace Ashvane {

// What a machine's owner does while the machine is in it. The concrete machine calls the per-pass hooks.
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
    TMachine* m_Machine = nullptr;  // that entered it last
    TOwner* m_Owner = nullptr;
};

// Drives its owner through one state at a time. TMachineSelf is the concrete machine; its states outlive their use.
template <class TOwner, class TMachineSelf> class StateMachine {
public:
    using StateType = State<TOwner, TMachineSelf>;

    virtual ~StateMachine() = default;

    TOwner* Owner() const { return m_Owner; }
    StateType* CurrentState() const { return m_CurrentState; }

    virtual void SetOwner(TOwner& owner) {  // begins with the default state
        m_Owner = &owner;
        Init();
        Begin(GetDefaultState());
    }
    virtual void Destroy() {
        if (m_CurrentState != nullptr) m_CurrentState->Exit();
        CustomDestroy();
        m_CurrentState = nullptr;
    }

    // Also to the state that it is in. Without a state one of this class comes from the pool, and stays in use.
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
    virtual void Init() {}           // before the default state is entered
    virtual void CustomDestroy() {}  // after the last one was left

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
