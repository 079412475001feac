#pragma once

#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Starts the game. It is part of the first scene.
class Launch : public Engine::Component {
protected:
    void OnStart() override;

private:
    void AllSystemFinished();
    static Engine::Routine Open();
};

}  // namespace Ashvane
