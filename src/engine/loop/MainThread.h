#pragma once

#include <functional>

#include "engine/base/Listener.h"

namespace Ashvane::Engine::MainThread {

bool IsCurrent();
void Require();  // throws on any other thread: whatever isn't said to be for all threads begins with this

// From any thread; runs in the completions step of a later frame, never at once, in the order of arrival.
void Post(std::function<void()> call);
void Post(Listener<> listener);

void RunPosted();  // the frame's completions step: what is posted meanwhile waits for the next frame
bool AnyPosted();
void DropPosted();  // for the end of a world: no frame comes any more, and what the calls keep is given back

}  // namespace Ashvane::Engine::MainThread
