#pragma once

#include "battle/music/MusicConfiguration.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// One mode of the music: title screen, hub or fights.
class AMusicMode : public Engine::Tracked {
public:
    explicit AMusicMode(const MusicConfiguration& configuration) : m_MusicConfiguration(configuration) {}

    virtual void Enter() = 0;
    virtual void Exist() {}  // the next mode takes over; its music replaces this one's

protected:
    const MusicConfiguration& m_MusicConfiguration;
};

}  // namespace Ashvane
