#pragma once

#include <tuple>

#include "kit/runtime/Manager.h"
#include "kit/services/profile/StorageCommon.h"

namespace Halvexkit {

// Keeps the player's profile: one record of each class.
class StorageManager : public Manager<StorageManager> {
public:
    template <class T> T& GetStorage() { return std::get<T>(m_Records); }

private:
    std::tuple<StorageCommon> m_Records;
};

}  // namespace Halvexkit
