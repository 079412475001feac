#include "engine/data/Kinds.h"
#include "engine/timeline/DescribeTimeline.h"
#include "ui/BlackMaskTip.h"

namespace Ashvane {

// A clip that covers the screen for a moment.
class BlackMask : public Engine::TimelineClip {
public:
    void OnPlay(Engine::TimelinePlayer&) override { BlackMaskTip::ShowBlackMask(BlackMaskType::NormalMask, true); }
};

DESCRIBE(BlackMask, (Engine::TimelineClip));

CONTENT_KIND(Engine::TimelineClip, BlackMask);

}  // namespace Ashvane
