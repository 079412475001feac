#pragma once

namespace google::protobuf {
class Message;
}

namespace Halvexkit::Network::API::Protocol {

using Message = google::protobuf::Message;  // any message of the schema

// The messages that the kit and the game use. A nested type has two names: sources, which include the generated class,
// call it BiEventAshvane::GameEvent, headers call it BiEventAshvane_GameEvent.

enum ErrorCode : int;
enum Platform : int;
enum PlayerType : int;

class CLogin;
class SLogin;
class CGetTestGroups;
class SGetTestGroups;
class CGetConfig;
class SGetConfig;
class CGetSegmentationConfig;
class SGetSegmentationConfig;
class CGetPersonas;
class SGetPersonas;
class Personas;

class Profile;
class SGetProfile;
class SCreateProfile;
class SUpdateProfile;

class CSendEvents;
class SSendEvents;
class BiEvent;
class BiEvent_Common;

class BiEventCommon;
class BiEventCommon_ErrorEvent;
class BiEventCommon_CommonGameEvent;
class BiEventCommon_CommonMonetizationAdEvent;
enum BiEventCommon_CommonGameEventType : int;
enum BiEventCommon_CommonOpsEventAction : int;
enum BiEventCommon_CommonMonetizationAdEventType : int;
enum BiEventCommon_CommonMonetizationAdEventFailedReason : int;
enum BiEventCommon_CommonMonetizationAdEventPlacement : int;
enum BiEventCommon_CommonMonetizationIAPEventType : int;
enum BiEventCommon_CommonMonetizationIAPEventFailedReason : int;

class BiEventAshvane;
class BiEventAshvane_LevelInfo;
class BiEventAshvane_GameEvent;
class BiEventAshvane_LoggingInfo;
class BiEventAshvane_PurchaseEvent;
enum BiEventAshvane_GameEventType : int;
enum BiEventAshvane_PurchaseEventType : int;
enum BiEventAshvane_LevelEventType : int;
enum BiEventAshvane_LoggingEventType : int;

}  // namespace Halvexkit::Network::API::Protocol
