#pragma once

#include <vector>

namespace Ashvane {

// The game's folders, each with the function that registers its kinds: components, assets, tasks.
// The program starts with them, and so does every test that opens shipped content.
const std::vector<void (*)()>& GameFolders();

}  // namespace Ashvane
