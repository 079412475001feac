#pragma once

#include "engine/data/Fwd.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// One record of the player's profile, stored under the name of its class.
class StorageBase {
public:
    StorageBase() = default;
    virtual ~StorageBase() = default;
    StorageBase(const StorageBase&) = delete;
    StorageBase& operator=(const StorageBase&) = delete;

    virtual void Clear() = 0;                 // counts every value that wasn't at its beginning
    virtual void ForgetPlayer() { Clear(); }  // keeps facts about the device
    virtual Engine::Json Written(bool withNulls) const = 0;
    virtual void Merge(const Engine::Json& stored, Engine::Faults& faults) = 0;  // counts nothing
};

// What a record derives from. The members of T are described in its source, which also says
//     template class StorageRecord<StorageCommon>;
template <class T> class StorageRecord : public StorageBase {
public:
    void Clear() override;
    Engine::Json Written(bool withNulls) const override;
    void Merge(const Engine::Json& stored, Engine::Faults& faults) override;

private:
    friend T;
    StorageRecord() = default;
};

// Tells the profile's store of a change; it saves or uploads at once when it is forced to.
void CountStorageChange(bool syncForce, bool syncForceRemote = false);

}  // namespace Halvexkit
