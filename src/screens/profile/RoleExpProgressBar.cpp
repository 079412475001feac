/*
 * Redraws the bars and the text from one pair of numbers, and keeps that pair for the one-argument
 * `SetExp` and `CanUpLevel` in the header.
 */
#include "screens/profile/RoleExpProgressBar.h"

#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::RoleExpProgressBar, (), NormalProgress, OverFlowProgress, ExpValue);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleExpProgressBar);

void RoleExpProgressBar::SetExp(int curExp, int levelUpNeedExp) {
    m_CurExp = curExp;
    m_LevelUpNeedExp = levelUpNeedExp;
    // An exact match still counts as normal: 100 of 100 fills `NormalProgress` to 1, although
    // `CanUpLevel` is already true.
    const bool isOver = curExp > levelUpNeedExp;
    NormalProgress->Object().SetActive(!isOver);
    OverFlowProgress->Object().SetActive(isOver);
    // The test keeps a need of 0 out of the division.
    const float fill = levelUpNeedExp != 0 ? float(curExp) / float(levelUpNeedExp) : 0;
    NormalProgress->Fill = fill;
    OverFlowProgress->Fill = fill;
    ExpValue->Content = Engine::Format("{0}/{1}", curExp, levelUpNeedExp);
}

}  // namespace Ashvane
