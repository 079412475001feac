#pragma once

namespace Ashvane {

class MonoManager;
class SystemBase;
class Task;
class Timer;
class TransformFollower;

// The systems of this folder.
class AddressableGameobjectPool;
class HotfixSystem;
class SpritePackSystem;
class TaskSystem;
class TimeScaleSystem;

}  // namespace Ashvane
