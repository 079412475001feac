#pragma once

namespace Ashvane {

void AddCombatKinds();  // what content may hold of this folder

}  // namespace Ashvane
