#pragma once

namespace Ashvane {

// What the controls on the screen are for right now.
enum class InputStage { None, Battle, Interactive };

// The picture of the button that uses an object.
enum class InteractiveType { Common, Door, Npc };

}  // namespace Ashvane
