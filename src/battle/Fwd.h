/*
 * Lets headers use these classes in pointers and references without including their definitions.
 */
#pragma once

namespace Ashvane {

class InputSystem;
class LocalPlayerController;
class LocalPlayerInput;
class LocalPlayerSystem;
class MiscConfiguration;
class MonsterSpawnSystem;
class MusicSystem;
class ScanSystem;
class SeeThroughSystem;
class UserIdentificationSystem;

}  // namespace Ashvane
