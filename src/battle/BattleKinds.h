#pragma once

namespace Ashvane {

// Announces this folder's assets, components and tree tasks, so that content files can name them.
void AddBattleKinds();

}  // namespace Ashvane
