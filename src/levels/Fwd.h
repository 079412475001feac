#pragma once

namespace Ashvane {

class BlasphemyFlagstone;
class GameDataHandleSystem;
class GameLevelEntrance;
class GameLevelRoom;
class GameLevelSystem;
class GamePlayDataHandler;
class IntensifyGuava;
class InteractiveObject;
class InteractiveObjectSystem;
class MonsterGenPoint;
class RemouldHammer;
class RewardObject;
class RoomStartPoint;
class TrapBase;

namespace GameEvent {

struct EncounterBattleBegin;
struct EncounterBattleEnd;

}  // namespace GameEvent

}  // namespace Ashvane
