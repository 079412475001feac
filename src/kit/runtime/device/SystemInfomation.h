#pragma once

#include <string>

#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Keeps the id by which advertisements know this device.
class SystemInfomation : public Manager<SystemInfomation> {
public:
    static const std::string& GetADID();  // empty until the device has answered, and when it gives none

    static void RequestADID();  // once, when the app starts
};

}  // namespace Halvexkit
