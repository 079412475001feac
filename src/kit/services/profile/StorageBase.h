#pragma once

#include "engine/data/Fwd.h"
#include "kit/services/Fwd.h"
#include "kit/services/profile/UnknownMembers.h"

namespace Halvexkit {

// One record of the player's profile, stored under the name of its class.
class StorageBase {
public:
    StorageBase() = default;
    virtual ~StorageBase() = default;
    StorageBase(const StorageBase&) = delete;
    StorageBase& operator=(const StorageBase&) = delete;

    virtual void Clear() = 0;                 // resets all values, which counts as changes of the profile
    virtual void ForgetPlayer() { Clear(); }  // clears all but facts about the device
    virtual Engine::Json Written(bool withNulls) const = 0;
    // Doesn't count as a change of the profile.
    virtual void Merge(const Engine::Json& stored, Engine::Faults& faults) = 0;
};

// The base of records. The members of T are described in its source, which also contains
//     template class StorageRecord<StorageCommon>;
template <class T> class StorageRecord : public StorageBase {
public:
    void Clear() override;
    Engine::Json Written(bool withNulls) const override;
    void Merge(const Engine::Json& stored, Engine::Faults& faults) override;

    UnknownMembers Unknown;

private:
    friend T;
    StorageRecord() = default;
};

// Who makes a change of the profile. The app writes facts about the device and the login, and counts days and ads.
enum class Author { Player, App };

// Tells StorageManager of a change. `syncForce` saves the profile in the next frame, `syncForceRemote` uploads it.
void CountStorageChange(Author by, bool syncForce, bool syncForceRemote = false);

}  // namespace Halvexkit
