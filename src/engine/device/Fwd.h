#pragma once

namespace Ashvane::Engine {

class LinuxMachine;
class Machine;
class NativeBridge;
class NativeObject;
class RecordingBridge;
class SocialLogin;
enum class Network;
struct DeviceFacts;

}  // namespace Ashvane::Engine
