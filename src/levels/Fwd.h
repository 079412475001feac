#pragma once

namespace Ashvane {

class GameDataHandleSystem;
class GameLevelRoom;
class GameLevelSystem;
class GamePlayDataHandler;
class InteractiveObjectSystem;
class TrapBase;

}  // namespace Ashvane
