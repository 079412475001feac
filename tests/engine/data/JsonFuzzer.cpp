/*
 * Feeds arbitrary bytes to the JSON parser and to the reading and writing of described types. Text
 * that is refused ends the run quietly; text that is accepted must survive being written and read
 * again, first as Json and then as an Everything under each Fit. A broken promise aborts the
 * process, which the fuzzer records as a crash.
 */
#include <cstdlib>
#include <map>

#include "engine/data/Kinds.h"
#include "engine/data/OrderedMap.h"

namespace Ashvane::Engine {
namespace {

enum class Side : std::int16_t { Left = 1, Right };
enum class Wards : std::uint8_t { Fire = 1, Frost = 2 };

struct Action {
    virtual ~Action() = default;
};
struct Wait : Action {
    float Seconds = 1;
};
struct Sequence : Action {
    std::vector<std::unique_ptr<Action>> Steps;
};

// One member for each form of value that reading and writing handles, among them nested lists,
// maps and an owned polymorphic object. Below holds its own type, so the input can nest as deep as
// the parser lets it.
struct Everything {
    bool Flag = false;
    int Number = 0;
    std::uint64_t Large = 0;
    float Part = 0;
    std::string Name;
    Side Facing = Side::Left;
    Wards Guards{};
    Vector3 Place;
    Color Tint;
    Curve Speed;
    std::optional<double> Rate;
    std::array<int, 2> Pair{};
    std::map<std::int8_t, std::string> Lines;
    OrderedMap<std::string, std::vector<Side>> Sides;
    std::vector<Everything> Below;
    std::unique_ptr<Action> Act;
};

}  // namespace
}  // namespace Ashvane::Engine

DESCRIBE_ENUM(Ashvane::Engine::Side, Left, Right);
DESCRIBE_FLAGS(Ashvane::Engine::Wards, Fire, Frost);
DESCRIBE(Ashvane::Engine::Wait, (), Seconds);
DESCRIBE(Ashvane::Engine::Sequence, (), Steps);
DESCRIBE(Ashvane::Engine::Everything, (), Flag, Number, Large, Part, Name, Facing, Guards, Place, Tint, Speed, Rate,
         Pair, Lines, Sides, Below, Act);

namespace Ashvane::Engine {
namespace {

// Aborts in release builds too, unlike assert, which NDEBUG removes.
void Expect(bool holds) {
    if (!holds) std::abort();
}

// A text that can be read stays the same when it is written and read again.
void CheckText(std::string_view text) {
    Faults faults;
    const Json json = Json::Parse(text, "fuzzed", faults);
    if (faults) return;
    Expect(Json::Parse(json.Text(), "written", faults) == json);
    // Indenting may change only the space between values, so both forms must parse to the same
    // Json.
    Expect(Json::Parse(json.Text(2), "written", faults) == json);
    Expect(!faults);

    for (const Fit fit : {Fit::Content, Fit::Record, Fit::Merge}) {
        Faults found;
        Everything first, second;
        Read(json, first, found, fit);
        // Valid JSON need not fit the type, so faults in this first step are expected and only
        // skip the Fit.
        if (found) continue;
        const Json written = Write(first);
        Read(written, second, found, Fit::Record);
        // Everything has no comparison, so the two objects are compared by the text they are
        // written as.
        Expect(!found && Write(second).Text() == written.Text());
    }
}

}  // namespace
}  // namespace Ashvane::Engine

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using namespace Ashvane::Engine;
    const WorldState world;
    Kinds<Action>::Add<Wait>("Wait");
    Kinds<Action>::Add<Sequence>("Sequence");
    // The bytes have no terminating zero, so the size must go along with the pointer.
    CheckText({reinterpret_cast<const char*>(bytes), size});
    return 0;
}
