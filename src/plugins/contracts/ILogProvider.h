#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kit/services/plugins/ServiceProvider.h"

namespace Plexor {

struct PARAMErrorReport {
    std::string logFilePath, reason;
    std::vector<std::string> stackTrace;
    std::string gameVersion;
    int urgentLevel = 0;  // 1 a crash, 2 an error, 3 a warning, 4 a defect
    std::string userId, userContact;
    std::int64_t utcTimeInSeconds = 0;
    std::string description;
};

// A service that takes logs.
class ILogProvider : public IServiceProvider {
public:
    virtual void SendLog(const std::string& logFilePath) = 0;
    virtual void SendErrorReport(const PARAMErrorReport& report) = 0;
};

}  // namespace Plexor
