#pragma once

namespace Ashvane {

void AddActorKinds();  // announces this folder's assets and components, so that content files can name them

}  // namespace Ashvane
