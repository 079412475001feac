#pragma once

#include "kit/protocol/Fwd.h"
#include "kit/runtime/Fwd.h"

namespace Plexor {

class IAttributionProvider;
class IDataStatProvider;
class SDK;
class UserLoginDispatcher;
struct SDKError;
struct UserInfo;

}  // namespace Plexor

namespace Halvexkit {

class AccountManager;
class AppleLoginManager;
class BIManager;
class ChangeableConfig;
class FacebookManager;
class PlayerPropertiesManager;
class ProfileConflictEvent;
class StorageBase;
class StorageCommon;
class StorageDemo;
class StorageManager;
class UserGroupConfigManager;
enum class LoginStatus;

namespace Network::API {

namespace Protocol {

class SHeartBeat;

}  // namespace Protocol

class APIConfig;
class APIManager;
struct APIEntry;
struct ServerCall;

}  // namespace Network::API

}  // namespace Halvexkit
