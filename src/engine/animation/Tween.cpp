/*
 * Moves values towards a target over several frames. Each Tween function packs its start value,
 * target and setter into closures of a shared TweenRun, which Make puts on the current world's
 * list. Tweens::Step then advances the list once per frame, and the handles act on a run only
 * through its flags, so a killed tween leaves the list in the next pass.
 */
#include "engine/animation/Tween.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Time.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

struct TweenRun {
    std::function<bool()> Alive;      // whether its object still exists
    std::function<void()> Begin;      // reads the start value
    std::function<void(float)> Show;  // sets the value at this share of the way, from 0 to 1
    Listener<> Done;
    float Seconds = 0;
    float Passed = 0;
    bool Running = false;
    // Stays true after a restart, so the start value is read just once and Restart repeats the
    // same way.
    bool Begun = false;
    // True while the run is in m_Started or m_Running. It keeps a restart from entering the run
    // twice, which would move it twice per frame.
    bool Listed = false;
};

namespace {

using Run = std::shared_ptr<TweenRun>;

class RunningTweens {
public:
    void Start(const Run& run) {
        run->Running = true;
        run->Passed = 0;
        if (!std::exchange(run->Listed, true)) m_Started.push_back(run);
    }

    // New runs wait in m_Started until a pass begins, so a setter or `done` may start tweens while
    // the loop goes over m_Running without invalidating it.
    void Step() {
        m_Running.insert(m_Running.end(), m_Started.begin(), m_Started.end());
        m_Started.clear();
        for (const Run& run : m_Running) {
            if (run->Running) Guard::Run([&] { Move(*run); });
        }
        // Listed is cleared only for runs that are taken out. A run whose `done` restarted it is
        // Running again by now and stays.
        std::erase_if(m_Running, [](const Run& run) { return !run->Running && std::exchange(run->Listed, false); });
    }

private:
    static void Move(TweenRun& run) {
        run.Running = false;  // set again below: a tween whose setter throws must not throw in every frame
        if (run.Done.Gone() || !run.Alive()) return;
        if (!std::exchange(run.Begun, true)) run.Begin();
        run.Passed += Time::Delta();
        run.Running = run.Passed + 1e-5f < run.Seconds;  // tolerance for rounding errors in the sum of frame times
        // The division happens only while Passed is below Seconds, so a tween of 0 seconds shows
        // its target in the first pass. After 0.25 of 1 second, `left` is 0.75 and the share shown
        // is 1 - 0.5625 = 0.4375.
        const float left = run.Running ? 1 - run.Passed / run.Seconds : 0;
        run.Show(1 - left * left);
        // Running is already false here, so `done` may call Restart and its change isn't
        // overwritten.
        if (left == 0) run.Done();
    }

    std::vector<Run> m_Running, m_Started;
};

// With `start` false the run is on no list until someone calls Restart on the handle.
Tween Make(TweenRun made, bool start = true) {
    const auto run = std::make_shared<TweenRun>(std::move(made));
    if (start) PerWorld<RunningTweens>().Start(run);
    return Tween(run);
}

// State of a tween of one transform. `Begin` fills in the start value, the caller the target.
template <class T> struct Way {
    Ref<Transform> Target;
    T From, To;
};

}  // namespace

void Tweens::Step() { PerWorld<RunningTweens>().Step(); }

void Tween::Kill() {
    if (m_Run != nullptr) m_Run->Running = false;
}

bool Tween::Running() const { return m_Run != nullptr && m_Run->Running; }

void Tween::Restart() {
    if (m_Run != nullptr) PerWorld<RunningTweens>().Start(m_Run);
}

Tween TweenFloat(std::function<float()> get, std::function<void(float)> set, float target, float seconds,
                 Listener<> done) {
    const auto from = std::make_shared<float>(0.0f);
    // No object is watched here, so Alive is constantly true and Move relies on Done.Gone() to
    // notice a lost receiver.
    return Make({.Alive = [] { return true; },
                 .Begin = [from, get = std::move(get)] { *from = get(); },
                 .Show = [from, target,
                          set = std::move(set)](float share) { set(share < 1 ? Lerp(*from, target, share) : target); },
                 .Done = std::move(done),
                 .Seconds = seconds});
}

Tween TweenPosition(Transform& transform, Vector3 world, float seconds, Listener<> done) {
    const auto way = std::make_shared<Way<Vector3>>(&transform, Vector3(), world);
    return Make({.Alive = [way] { return bool(way->Target); },
                 .Begin = [way] { way->From = way->Target->Position(); },
                 .Show = [way](float share) { way->Target->SetPosition(Lerp(way->From, way->To, share)); },
                 .Done = std::move(done),
                 .Seconds = seconds});
}

// The start value is given, so Begin has nothing to read. The transform keeps its old scale until
// the first pass.
Tween TweenScale(Transform& transform, Vector3 from, Vector3 to, float seconds, Listener<> done, bool start) {
    const auto way = std::make_shared<Way<Vector3>>(&transform, from, to);
    return Make({.Alive = [way] { return bool(way->Target); },
                 .Begin = [] {},
                 .Show = [way](float share) { way->Target->SetLocalScale(Lerp(way->From, way->To, share)); },
                 .Done = std::move(done),
                 .Seconds = seconds},
                start);
}

Tween TweenRotation(Transform& transform, Vector3 localEuler, float seconds, Listener<> done) {
    const auto way = std::make_shared<Way<Quaternion>>(&transform, Quaternion(), FromEuler(localEuler));
    return Make({.Alive = [way] { return bool(way->Target); },
                 .Begin = [way] { way->From = way->Target->LocalRotation(); },
                 .Show =
                     [way](float share) {
                         // Turns from the start rotation each time, not from the current one, so
                         // steps don't add up errors. With 90 degrees between the two, a share of
                         // 0.75 gives 67.5 degrees.
                         const float angle = Angle(way->From, way->To) * share;
                         way->Target->SetLocalRotation(RotateTowards(way->From, way->To, angle));
                     },
                 .Done = std::move(done),
                 .Seconds = seconds});
}

}  // namespace Ashvane::Engine
