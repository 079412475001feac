#include "ui/ViewSystem.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace Ashvane {

void ViewSystem::Show(ViewFactory::ViewId view) {
    Engine::Log::Write(Engine::LogLevel::Log,
                       Engine::Format("Screen {0} is asked for, which has yet to be built", view));
}

}  // namespace Ashvane
