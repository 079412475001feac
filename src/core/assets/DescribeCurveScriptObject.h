/*
 * Describes the curve asset for files that include this header.
 */
#pragma once

#include "core/assets/CurveScriptObject.h"
#include "engine/data/Describe.h"

DESCRIBE(Ashvane::CurveScriptObject, (), Curve);
