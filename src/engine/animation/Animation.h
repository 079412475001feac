#pragma once

namespace Ashvane::Engine {

namespace Animation {

void Step();  // the frame's animator pass: for each animator state changes, then pose, root motion and clip events

}  // namespace Animation

void AddAnimationKinds();  // Animator, ClipPlayer, state machines

}  // namespace Ashvane::Engine
