/*
 * Measures the copying of sixty described components that refer to each other. DESCRIBE lists the
 * members of each type, Kinds finds the registered kind of an object, and Copies holds the pairs
 * of originals and copies. Each iteration first enters all pairs and then copies the objects.
 */
#include "engine/data/Copy.h"

#include <benchmark/benchmark.h>

#include <deque>

#include "engine/base/Maths.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {
namespace {

struct Slot {
    std::string Name;
    Ref<Tracked> Place;
};

// A typical component of an actor. One in ten has lists too.
class Part : public Tracked {
public:
    Vector3 Position, Scale{1, 1, 1};
    Quaternion Rotation;
    float Radius = 1, Height = 2;
    int Layer = 3;
    bool Loop = false;
    std::string Name = "LeftFoot";
    Ref<Tracked> Owner;
};
class Figure : public Part {
public:
    std::vector<Slot> Slots;
    std::vector<float> Levels{1, 2, 3};
};

}  // namespace
}  // namespace Ashvane::Engine

// Gives references a JSON form that reads nothing and writes an empty value, as this benchmark
// only copies. A specialization has to be declared before its first use, so it stands above the
// descriptions.
template <class T> struct Ashvane::Engine::Form<Ashvane::Engine::Ref<T>> {
    static void Read(const Json&, Ref<T>&, Faults&, Fit) {}
    static Json Write(const Ref<T>&) { return {}; }
};
DESCRIBE(Ashvane::Engine::Slot, (), Name, Place);
DESCRIBE(Ashvane::Engine::Part, (), Position, Scale, Rotation, Radius, Height, Layer, Loop, Name, Owner);
// Names Part as the base, so only the two members that Figure adds are listed.
DESCRIBE(Ashvane::Engine::Figure, (Ashvane::Engine::Part), Slots, Levels);

namespace Ashvane::Engine {
namespace {

// Copies the data of a template with 20 objects and 60 components. Aim: 10 us, a fifth of the time for an instance.
void CopyATemplate(benchmark::State& state) {
    const WorldState world;
    Kinds<Tracked>::Add<Part>("Part");
    Kinds<Tracked>::Add<Figure>("Figure");
    // 54 parts and 6 figures make the 60 components, one in ten with lists. The containers never
    // grow, so pointers to their elements stay valid.
    std::deque<Part> parts(54), partCopies(54);
    std::deque<Figure> figures(6), figureCopies(6);
    for (Part& part : parts) part.Owner = &figures[0];
    for (Figure& figure : figures) figure.Slots = {{"Tip", &parts[1]}, {"LeftFoot", &parts[2]}, {"Hand", &parts[3]}};

    Copies copies;
    for (auto _ : state) {
        copies.Clear();
        // All pairs have to be known before the first copy: each part refers to the first figure
        // and each figure to three parts, so no order of copying would have every target entered
        // in time.
        for (std::size_t i = 0; i < parts.size(); ++i) copies.Add(parts[i], partCopies[i]);
        for (std::size_t i = 0; i < figures.size(); ++i) copies.Add(figures[i], figureCopies[i]);
        for (std::size_t i = 0; i < parts.size(); ++i)
            Kinds<Tracked>::Of(parts[i])->Copy(parts[i], partCopies[i], copies);
        for (std::size_t i = 0; i < figures.size(); ++i)
            Kinds<Tracked>::Of(figures[i])->Copy(figures[i], figureCopies[i], copies);
        // Makes the compiler treat the copies as read, so that it cannot drop the writes to them.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(CopyATemplate)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
