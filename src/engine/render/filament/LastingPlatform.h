#pragma once

#include <backend/Platform.h>

namespace Ashvane::Engine {

// Filament's usual platform, but the connection that Filament opens on a thread of its own outlives the X server.
class LastingPlatform : public filament::backend::Platform {
public:
    LastingPlatform();
    ~LastingPlatform() noexcept override;
    LastingPlatform(const LastingPlatform&) = delete;
    LastingPlatform& operator=(const LastingPlatform&) = delete;

    int getOSVersion() const noexcept override { return m_Usual->getOSVersion(); }
    filament::backend::Driver* createDriver(void* sharedContext) noexcept override;
    bool pumpEvents() noexcept override { return m_Usual->pumpEvents(); }

private:
    filament::backend::DefaultPlatform* m_Usual;
};

}  // namespace Ashvane::Engine
