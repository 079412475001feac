#pragma once

namespace Ashvane {

void AddPluginKinds();

}  // namespace Ashvane
