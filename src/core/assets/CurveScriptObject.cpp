/*
 * Describes the curve asset's single field and declares its content kind.
 */
#include "core/assets/CurveScriptObject.h"

#include "engine/data/Kinds.h"

DESCRIBE(Ashvane::CurveScriptObject, (), Curve);

namespace Ashvane {

CONTENT_KIND_NAMED(Engine::Asset, CurveScriptObject, "curve set");

}  // namespace Ashvane
