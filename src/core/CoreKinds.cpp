/*
 * Declares the curve asset and three components of this folder as content kinds, each under its
 * engine base class.
 */
#include "core/assets/DescribeCurveScriptObject.h"
#include "core/debug/GuiConsole.h"
#include "core/helpers/DontDestroy.h"
#include "core/time/MonoManager.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND_NAMED(Engine::Asset, CurveScriptObject, "curve set");
CONTENT_KIND(Engine::Component, DontDestroy);
CONTENT_KIND(Engine::Component, GuiConsole);
CONTENT_KIND(Engine::Component, MonoManager);

}  // namespace Ashvane
