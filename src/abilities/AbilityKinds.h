#pragma once

namespace Ashvane {

void AddAbilityKinds();  // what content may hold of this folder

}  // namespace Ashvane
