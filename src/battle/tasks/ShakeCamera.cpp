#include "battle/tasks/MonsterActionTask.h"
#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// Shakes the view up and down, as when something heavy falls.
class ShakeCamera : public MonsterActionTask {
public:
    float Amplitude = 0.2f;  // world units
    float Time = 0;          // seconds at full strength, before the shake fades

private:
    void Execute() override;
};

DESCRIBE(ShakeCamera, (), Amplitude, Time);

CONTENT_KIND(Engine::TreeNode, ShakeCamera);

void ShakeCamera::Execute() {
    SystemController::CameraSystem->Shake({0, 1, 0}, Amplitude, 1, Time);
    End(true);
}

}  // namespace Ashvane
