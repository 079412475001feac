#pragma once

#include <vector>

namespace Ashvane {

// For each folder of the game, the function that registers its kinds of components, assets and tasks. The program and
// every test with shipped content start with them.
const std::vector<void (*)()>& GameFolders();

}  // namespace Ashvane
