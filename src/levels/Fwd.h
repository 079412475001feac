#pragma once

namespace Ashvane {

class GameDataHandleSystem;
class GameLevelRoom;
class GameLevelSystem;
class InteractiveObjectSystem;

}  // namespace Ashvane
