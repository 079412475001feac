#pragma once

namespace Ashvane {

void AddSampleKinds();

}  // namespace Ashvane
