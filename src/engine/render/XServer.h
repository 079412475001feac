#pragma once

// When the X server ends, Xlib ends the process, from whichever thread notices it first. A connection that outlives the
// server only fails from then on, so that the game can end with its last saves.
namespace Ashvane::Engine::XServer {

void Outlive(void* connection);  // an X Display; nullptr does nothing
void OutliveOnThisThread();      // the connection to which OpenGL draws on this thread

bool HasEnded();  // whether an outlived connection has broken
void Check();     // throws an Error with a text for the player when it has

}  // namespace Ashvane::Engine::XServer
