#include "engine/data/Kinds.h"
#include "engine/timeline/DescribeTimeline.h"
#include "ui/BlackMaskTip.h"

namespace Ashvane {

// A clip that covers the screen for a moment.
class BlackMask : public Engine::TimelineClip {
public:
    void OnPlay(Engine::TimelinePlayer&) override { BlackMaskTip::ShowBlackMask(BlackMaskType::NormalMask, true); }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::BlackMask, (Ashvane::Engine::TimelineClip));

namespace Ashvane {

CONTENT_KIND(Engine::TimelineClip, BlackMask);

}  // namespace Ashvane
