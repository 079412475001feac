/*
 * Keeps one pending request per key and runs it from the timer once it is due.
 * DebounceInMainThread stores the request under m_Lock, and Update, which TimerManager calls each
 * frame, lists the keys in order of their due times and takes each due action with TakeIfDue.
 * Actions run without the lock, so they may make requests themselves.
 */
#include "kit/runtime/schedule/DelayActionManager.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "kit/runtime/helpers/TimeUtils.h"
#include "kit/runtime/schedule/TimerManager.h"

namespace Halvexkit {

namespace {

constexpr float CheckPeriod = 0.1f;  // seconds

}  // namespace

DelayActionManager& DelayActionManager::Instance() {
    DelayActionManager& manager = Engine::PerWorld<DelayActionManager>();
    std::call_once(manager.m_Registered, [&] {
        if (Engine::MainThread::IsCurrent()) return manager.Register();
        Engine::MainThread::Post(Engine::Bind<&DelayActionManager::Register>(manager));  // timers are created there
    });
    return manager;
}

void DelayActionManager::Register() {
    TimerManager::Instance().AddDelegate(Engine::Bind<&DelayActionManager::Update>(*this));
}

void DelayActionManager::DebounceInMainThread(const std::string& key, int timeMs, Engine::Listener<> action) {
    if (!action || key.empty()) return;
    if (timeMs < 1) {
        TakeIfDue(key, std::numeric_limits<std::int64_t>::max());  // replaced, whenever it was due
        return action();
    }
    std::lock_guard lock(m_Lock);
    Request& request = m_Requests[key];
    std::swap(request.Action, action);  // the replaced action is destroyed outside the lock, with this call's arguments
    // A request at 1000 with 200 ms is due at 1200; another for the same key at 1100 moves that to
    // 1300.
    request.Due = Utils::GetTimeStamp() + timeMs;
    request.Number = m_Count++;
}

void DelayActionManager::Update(float delta) {
    // The check comes in the call after the sum has reached the period: with frames of 0.04 s,
    // three calls add up to 0.12 and the fourth one checks.
    if (m_CurrentTime < CheckPeriod) {
        m_CurrentTime += delta;
        return;
    }
    m_CurrentTime = 0;
    for (const std::string& key : KeysByDueTime()) {
        // The key's request may have been replaced or taken since the keys were listed, so
        // TakeIfDue looks it up again.
        if (const Engine::Listener<> action = TakeIfDue(key, Utils::GetTimeStamp())) Engine::Guard::Run(action);
    }
}

std::vector<std::string> DelayActionManager::KeysByDueTime() {
    std::vector<std::pair<std::pair<std::int64_t, std::int64_t>, std::string>> requests;
    {
        std::lock_guard lock(m_Lock);
        for (const auto& [key, request] : m_Requests) requests.push_back({{request.Due, request.Number}, key});
    }
    // Sorts by due time, then by Number, so that requests due in the same millisecond run in the
    // order they were made.
    std::ranges::sort(requests);
    std::vector<std::string> keys;
    keys.reserve(requests.size());
    for (auto& [order, key] : requests) keys.push_back(std::move(key));
    return keys;
}

// An action is removed from the list before it runs, so that it can request the next one for its key.
Engine::Listener<> DelayActionManager::TakeIfDue(const std::string& key, std::int64_t now) {
    std::lock_guard lock(m_Lock);
    const auto entry = m_Requests.find(key);
    if (entry == m_Requests.end() || now < entry->second.Due) return {};
    Engine::Listener<> action = std::move(entry->second.Action);
    m_Requests.erase(entry);
    return action;
}

}  // namespace Halvexkit
