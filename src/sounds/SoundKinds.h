#pragma once

namespace Ashvane {

void AddSoundKinds();  // what content may hold of this folder

}  // namespace Ashvane
