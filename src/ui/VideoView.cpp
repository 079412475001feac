#include "core/systems/SystemController.h"
#include "engine/ui/Button.h"
#include "ui/VideoSystem.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The screen above a video, with the button that skips it.
class VideoView : public ViewBase {
public:
    VideoView(ViewFactory::ViewId viewId, Engine::SceneObject& root) : ViewBase(viewId, root) {
        Find<Engine::Button>("SkipButton").Clicked.Add(Engine::Bind<&VideoView::OnSkipButtonClick>(*this));
    }
    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

private:
    void OnSkipButtonClick() { SystemController::VideoSystem->Skip(); }
};

SCREEN(Video, VideoView);

}  // namespace Ashvane
