#include "engine/render/filament/LastingPlatform.h"

#include "engine/render/XServer.h"

namespace Ashvane::Engine {

using namespace filament::backend;

LastingPlatform::LastingPlatform() {
    Backend backend = Backend::OPENGL;
    m_Usual = DefaultPlatform::create(&backend);
}

LastingPlatform::~LastingPlatform() noexcept { DefaultPlatform::destroy(&m_Usual); }

Driver* LastingPlatform::createDriver(void* sharedContext) noexcept {
    Driver* const driver = m_Usual->createDriver(sharedContext);
    XServer::OutliveOnThisThread();
    return driver;
}

}  // namespace Ashvane::Engine
