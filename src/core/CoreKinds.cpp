#include "core/CoreKinds.h"

#include "core/assets/DescribeCurveScriptObject.h"
#include "core/debug/GuiConsole.h"
#include "core/helpers/DontDestroy.h"
#include "core/systems/Launch.h"
#include "core/time/MonoManager.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void AddCoreKinds() {
    using Engine::Asset;
    using Engine::Component;
    using Engine::Kinds;
    Kinds<Asset>::Add<CurveScriptObject>("curve set");
    Kinds<Component>::Add<DontDestroy>("DontDestroy");
    Kinds<Component>::Add<GuiConsole>("GuiConsole");
    Kinds<Component>::Add<Launch>("Launch");
    Kinds<Component>::Add<MonoManager>("MonoManager");
}

}  // namespace Ashvane
