#pragma once

#include <cstdint>
#include <string>

namespace Halvexkit::Network::API::Protocol {

// A stored feedback document. Its fields are named like the document's keys.
struct ComplainMsg {
    std::string _id;
    std::string updateAt;
    std::string createdAt;
    std::string user_message;
    std::string reply_message;
    std::string PT;
    std::string email;
    float IAP = 0;
    std::string LevelId;
    std::string FBID;
    std::string FBName;
    std::string DeviceModule;  // model of the device
    std::string OSVersion;
    std::string CPU;
    std::string MemorySize;
    std::int32_t sourceType = 0;
    std::string _serverDate;
    std::int64_t _svrTs = 0;
    std::int32_t PID = 0;
    std::int32_t _v = 0;  // the key "__v": version of the document
};

}  // namespace Halvexkit::Network::API::Protocol
