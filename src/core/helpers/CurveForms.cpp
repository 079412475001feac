/*
 * Reads both curve types from an object with members or from a bare value, and writes them as
 * members.
 */
#include "core/helpers/DescribeCurves.h"
#include "engine/data/Read.h"

namespace Ashvane::Engine {

namespace {

template <class C> void ReadCurve(const Json& from, C& into, Faults& faults, Fit fit) {
    if (from.IsObject()) return ReadMembers(from, MembersToRead(into), faults, fit);
    // A bare 3 gives Start = End = 3. Evaluate then returns 3 + 0 * Curve(t), so the result is
    // constant whatever the curve's shape, which is left as it was.
    Read(from, into.Start, faults, fit);
    into.End = into.Start;
}

}  // namespace

void Form<FloatCurve>::Read(const Json& from, FloatCurve& into, Faults& faults, Fit fit) {
    ReadCurve(from, into, faults, fit);
}
Json Form<FloatCurve>::Write(const FloatCurve& from, bool withNulls) {
    return WriteMembers(MembersToWrite(from), withNulls);
}

void Form<Float2Curve>::Read(const Json& from, Float2Curve& into, Faults& faults, Fit fit) {
    ReadCurve(from, into, faults, fit);
}
Json Form<Float2Curve>::Write(const Float2Curve& from, bool withNulls) {
    return WriteMembers(MembersToWrite(from), withNulls);
}

}  // namespace Ashvane::Engine
