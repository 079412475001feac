#pragma once

namespace Ashvane {

// The purpose of the controls on the screen: the fight, or an object that the hero can use.
enum class InputStage { None, Battle, Interactive };

// The icon of the button that uses an object.
enum class InteractiveType { Common, Door, Npc };

}  // namespace Ashvane
