#include "screens/ChallengeCountDownView.h"

#include "core/systems/SystemController.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(ChallengeCountDown, ChallengeCountDownView);

void ChallengeCountDownView::OnTimeChanged(int remainTime) {
    m_textCountDown.Content = std::to_string(remainTime);
    if (remainTime < 1) SystemController::ViewSystem->Hide(*this);
}

}  // namespace Ashvane
