/*
 * Declares the device types by name, so that headers can mention them without including their
 * definitions.
 */
#pragma once

namespace Ashvane::Engine {

class AdMediation;
class LinuxMachine;
class Machine;
class NativeBridge;
class NativeObject;
class RecordingAds;
class RecordingBridge;
class SocialLogin;
enum class AdFormat;
enum class AdView;
enum class Network;
struct DeviceFacts;

}  // namespace Ashvane::Engine
