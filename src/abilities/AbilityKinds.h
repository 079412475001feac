#pragma once

namespace Ashvane {

void AddAbilityKinds();  // announces this folder's assets and their parts, so that content files can name them

}  // namespace Ashvane
