#pragma once

namespace Ashvane {

void AddActorKinds();  // what content may hold of this folder

}  // namespace Ashvane
