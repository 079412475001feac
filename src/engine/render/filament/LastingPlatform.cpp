/*
 * Wraps Filament's default platform and forwards calls to it, with one extra step after the driver
 * has been created.
 */
#include "engine/render/filament/LastingPlatform.h"

#include <backend/Platform.h>

#include "engine/render/XServer.h"

namespace Ashvane::Engine {

namespace {

using namespace filament::backend;

class LastingPlatform : public Platform {
public:
    LastingPlatform() {
        Backend backend = Backend::OPENGL;
        m_Usual = DefaultPlatform::create(&backend);
    }
    ~LastingPlatform() noexcept override { DefaultPlatform::destroy(&m_Usual); }
    // A copy would destroy the same wrapped platform twice.
    LastingPlatform(const LastingPlatform&) = delete;
    LastingPlatform& operator=(const LastingPlatform&) = delete;

    int getOSVersion() const noexcept override { return m_Usual->getOSVersion(); }
    bool pumpEvents() noexcept override { return m_Usual->pumpEvents(); }
    Driver* createDriver(void* sharedContext) noexcept override {  // on Filament's thread
        Driver* const driver = m_Usual->createDriver(sharedContext);
        // Must run in this function, because it concerns the calling thread, and after
        // createDriver, which opens the connection that has to last.
        XServer::OutliveOnThisThread();
        return driver;
    }

private:
    DefaultPlatform* m_Usual;
};

}  // namespace

std::unique_ptr<Platform> MakeLastingPlatform() { return std::make_unique<LastingPlatform>(); }

}  // namespace Ashvane::Engine
