#pragma once

#include <vector>

namespace Ashvane {

// The functions that set up the game in a new world, in this order: they register its systems, the kinds of components,
// assets and tasks of each folder, and the checks of the content. The program and every test with shipped content run
// them.
const std::vector<void (*)()>& GameFolders();

}  // namespace Ashvane
