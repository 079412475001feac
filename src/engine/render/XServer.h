#pragma once

// When the X server ends, or the desktop kills the game's window, Xlib ends the process from whichever thread notices
// it first, and graphics drivers crash or damage the memory when they draw on.
namespace Ashvane::Engine::XServer {

// Call first on a thread that is to speak with the X server. From then on, this thread and those that it starts, such
// as the graphics driver's, stand still for ever when they notice such an end or crash. So other threads must not wait
// for them without looking at `Trouble`.
void Outlive();
void Watch(int connection);  // the socket of a connection that stays open: notices the end of the server, too

const char* Trouble();  // a text for the player: why the game can't be shown any longer; nullptr while it can

}  // namespace Ashvane::Engine::XServer
