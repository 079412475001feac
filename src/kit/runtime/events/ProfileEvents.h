#pragma once

#include <memory>
#include <string>
#include <utility>

#include "kit/protocol/Fwd.h"
#include "kit/runtime/events/Subject.h"

// Events of the sync of the player's profile with the server.
namespace Halvexkit {

class ProfileFetchedEvent : public Subject<ProfileFetchedEvent> {};
class ProfileCreatedEvent : public Subject<ProfileCreatedEvent> {};

// The server has another copy of the profile. The login and all uploads wait until a handler has called
// `StorageManager::ResolveProfileConfict`. Without a handler, the kit decides by `ServerCopyIsNewer`.
class ProfileConflictEvent : public Subject<ProfileConflictEvent> {
public:
    std::shared_ptr<const Network::API::Protocol::Profile> ServerProfile;

    ProfileConflictEvent& Data(std::shared_ptr<const Network::API::Protocol::Profile> profile) {
        ServerProfile = std::move(profile);
        return *this;
    }
};

// The server's copy has replaced the local one.
class ProfileReplacedEvent : public Subject<ProfileReplacedEvent> {
public:
    bool clear = false;  // the server's copy has no player's id

    ProfileReplacedEvent& Data(bool isClear) {
        clear = isClear;
        return *this;
    }
};

class ProfileResolvedEvent : public Subject<ProfileResolvedEvent> {
public:
    bool server = false;  // the server's copy was taken, not the local one

    ProfileResolvedEvent& Data(bool serverWon) {
        server = serverWon;
        return *this;
    }
};

// The profile was last saved by another version of the app.
class NativeVersionChanged : public Subject<NativeVersionChanged> {
public:
    std::string OldVersion, NewVersion;

    NativeVersionChanged& Data(std::string oldVersion, std::string newVersion) {
        OldVersion = std::move(oldVersion), NewVersion = std::move(newVersion);
        return *this;
    }
};

}  // namespace Halvexkit
