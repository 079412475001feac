#include "ui/GameMainView.h"

namespace Ashvane {

SCREEN(GameMain, GameMainView);

}  // namespace Ashvane
