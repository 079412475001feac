/*
 * Registers the kinds of all the engine's folders in one call, by calling each folder's own
 * function in turn. A folder whose function isn't called here has its kinds unregistered, unless
 * other code calls it.
 */
#include "engine/app/EngineKinds.h"

#include "engine/animation/Animation.h"
#include "engine/assets/AssetKinds.h"
#include "engine/audio/Audio.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/cameras/Cameras.h"
#include "engine/navigation/NavigationKinds.h"
#include "engine/physics/PhysicsKinds.h"
#include "engine/render/RenderKinds.h"
#include "engine/timeline/Timelines.h"
#include "engine/ui/UiKinds.h"
#include "engine/video/Videos.h"

namespace Ashvane::Engine {

void AddEngineKinds() {
    AddAssetKinds();
    AddPhysicsKinds();
    AddNavigationKinds();
    AddAnimationKinds();
    AddAudioKinds();
    AddBehaviourKinds();
    AddCameraKinds();
    AddRenderKinds();
    AddUiKinds();
    AddTimelineKinds();
    AddVideoKinds();
}

}  // namespace Ashvane::Engine
