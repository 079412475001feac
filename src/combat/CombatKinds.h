#pragma once

namespace Ashvane {

void AddCombatKinds();  // announces this folder's assets and components, so that content files can name them

}  // namespace Ashvane
