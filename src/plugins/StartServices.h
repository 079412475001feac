#pragma once

namespace Plexor {

// Brings up the outside services that the plug-in settings name, once, and puts them into `SDK`. One that can't start
// is logged and leaves the others alone.
void StartServices(bool isLowPowerDevice);

}  // namespace Plexor
