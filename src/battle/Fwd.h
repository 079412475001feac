#pragma once

namespace Ashvane {

class AudioElement;
class AudioSystem;
class CameraSystem;
class InputSystem;
class LocalPlayerController;
class LocalPlayerSystem;
class MiscConfiguration;
class MonsterSpawnSystem;
class MusicSystem;
class ScanSystem;
class SeeThroughSystem;
class UserIdentificationSystem;
class VFXInstance;
class VFXSystem;

}  // namespace Ashvane
