#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "ui/Fwd.h"

namespace Ashvane {

// Leads from the title into the game: to the room of the saved run, or through the opening cut-scene into the hub.
class GameOpening : public Engine::Tracked {
public:
    void Begin();

private:
    void OnPreStoryLoaded(TimeLineInfo* preStory);
    void OnFadedIn();
    void OnPreStoryStopped();

    Engine::Ref<TimeLineInfo> m_PreStory;
};

}  // namespace Ashvane
