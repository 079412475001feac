/*
 * Declares the kit's runtime classes without defining them, so that headers can name them in
 * pointers and references without including each other's headers.
 */
#pragma once

namespace Ashvane::Engine {

class Animator;

}  // namespace Ashvane::Engine

namespace Halvexkit {

namespace Engine = Ashvane::Engine;

template <class T> class Manager;
class AsyncTaskManager;
class AudioManager;
class ConfigurationController;
class DebugConfigController;
class DelayActionManager;
class Device;
class EventManager;
class EventSpawner;
class FileMemoryCacheManager;
class GeneralUpdate;
class NetworkFileIOManager;
class ObjectSubject;
class RijndaelManager;
class SystemInfomation;
class TimerManager;

}  // namespace Halvexkit
