#pragma once

#include <functional>

#include "engine/base/Listener.h"

namespace Ashvane::Engine::MainThread {

bool IsCurrent();
void Require();  // throws on any other thread. Functions are for the main thread unless their comment says otherwise

// Any thread may call. The posted call runs in the completions step of a later frame, in the order of posting.
void Post(std::function<void()> call);
void Post(Listener<> listener);

void RunPosted();  // the frame's completions step; calls that are posted meanwhile wait for the next frame
bool AnyPosted();
void DropPosted();  // for the end of a world: destroys the posted calls, and what they own, without running them

}  // namespace Ashvane::Engine::MainThread
