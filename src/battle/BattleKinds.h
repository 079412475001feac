#pragma once

namespace Ashvane {

void AddBattleKinds();  // what content may hold of this folder

}  // namespace Ashvane
