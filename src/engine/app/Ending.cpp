#include "engine/app/Ending.h"

#include <unistd.h>

#include <cstdlib>

#include "engine/app/EndSignals.h"
#include "engine/app/Loop.h"
#include "engine/app/Start.h"
#include "engine/base/PerWorld.h"
#include "engine/render/XServer.h"

namespace Ashvane::Engine {

bool Ending::IsForced() { return EndSignals::Received() != 0 || XServer::Trouble() != nullptr; }

void Ending::Leave() {
    alarm(10);  // seconds; ends the process in any case: a crashed driver may hold what the saves need, such as memory
    Loop& loop = PerWorld<Loop>();
    if (const char* const trouble = XServer::Trouble()) loop.Fail(trouble);
    if (const int signal = EndSignals::Received()) loop.Quit(128 + signal);
    SaveWorld();
    Data.reset();
    std::_Exit(loop.ExitCode());
}

}  // namespace Ashvane::Engine
