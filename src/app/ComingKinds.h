#pragma once

namespace Ashvane {

// Kinds that the content uses already and no code knows yet. Whoever adds one takes it off the list.
void AnnounceComingKinds();

}  // namespace Ashvane
