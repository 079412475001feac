#pragma once

#include "core/helpers/FloatCurve.h"
#include "engine/data/Describe.h"

DESCRIBE(Ashvane::FloatCurve, (), Start, End, Curve);
DESCRIBE(Ashvane::Float2Curve, (), Start, End, Curve);
