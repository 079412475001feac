#pragma once

#include "core/helpers/FloatCurve.h"
#include "engine/data/Describe.h"
#include "engine/data/Form.h"

DESCRIBE(Ashvane::FloatCurve, (), Start, End, Curve);
DESCRIBE(Ashvane::Float2Curve, (), Start, End, Curve);

namespace Ashvane::Engine {

// A curve with a constant value may be written as a single number.
template <> struct Form<FloatCurve> {
    static void Read(const Json& from, FloatCurve& into, Faults& faults, Fit fit);
    static Json Write(const FloatCurve& from, bool withNulls);
};
template <> struct Form<Float2Curve> {
    static void Read(const Json& from, Float2Curve& into, Faults& faults, Fit fit);
    static Json Write(const Float2Curve& from, bool withNulls);
};

}  // namespace Ashvane::Engine
