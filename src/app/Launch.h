#pragma once

#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Stands in the first scene and starts the game.
class Launch : public Engine::Component {
protected:
    void OnStart() override;

private:
    void AllSystemFinished();
    static Engine::Routine Open();
};

}  // namespace Ashvane
