#pragma once

namespace Ashvane {

class GameDataHandleSystem;
class GameLevelEntrance;
class GameLevelRoom;
class GameLevelSystem;
class GamePlayDataHandler;
class InteractiveObjectSystem;
class MonsterGenPoint;
class TrapBase;

}  // namespace Ashvane
