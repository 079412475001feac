#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// What the social network answers. Without an error the reply counts, which is JSON.
struct SocialReply {
    std::string Error, Text;
};

// The social network's login, an outside service. What it doesn't offer fails.
class SocialLogin {
public:
    virtual ~SocialLogin() = default;
    virtual Pending<> RefreshToken() = 0;  // asks for a new access token in the current one's place

    using Fields = std::vector<std::pair<std::string, std::string>>;
    virtual Pending<SocialReply> Ask(std::string method, std::string path, Fields fields);  // its graph of people
    virtual Pending<SocialReply> ShowAppRequest(std::string message);  // the player chooses to whom
    virtual void ShowShareLink(std::string link, std::string title, std::string text, std::string picture) {}
    virtual void LogEvent(const std::string& name) {}  // for the network's own analytics

    static SocialLogin& Current();        // until another is used one that knows nobody: everything fails
    static void Use(SocialLogin& login);  // which must outlive its use
};

}  // namespace Ashvane::Engine
