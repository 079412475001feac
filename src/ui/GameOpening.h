#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "ui/Fwd.h"

namespace Ashvane {

// The way from the title into the game: to where the saved run stands, or through the pre-story into the hub.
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
