#pragma once

namespace Ashvane {

void AddKitKinds();  // registers the kinds of this folder that content can use

}  // namespace Ashvane
