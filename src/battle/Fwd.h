#pragma once

namespace Ashvane {

class AudioSystem;
class CameraSystem;
class InputSystem;
class LocalPlayerSystem;
class MiscConfiguration;
class MonsterSpawnSystem;
class MusicSystem;
class ScanSystem;
class SeeThroughSystem;
class UserIdentificationSystem;
class VFXSystem;

}  // namespace Ashvane
