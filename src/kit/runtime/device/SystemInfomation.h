#pragma once

#include <string>

#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Has the advertising id of this device.
class SystemInfomation : public Manager<SystemInfomation> {
public:
    static const std::string& GetADID();  // empty until the device has answered, or without such an id

    static void RequestADID();  // called once, when the app starts
};

}  // namespace Halvexkit
