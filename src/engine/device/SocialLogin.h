#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"
#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// What the social network answers. Without an error the reply counts, which is JSON.
struct SocialReply {
    std::string Error, Text;
    bool IsCancelled = false;  // by the player: there is no reply
};

// The social network's login, an outside service. This class itself is what there is without one: it knows nobody, and
// everything fails.
class SocialLogin : public PortInUse<SocialLogin> {
public:
    struct Token {
        std::string Text, UserId;  // the text is never logged
        std::vector<std::string> Permissions;
        bool IsExpired = false;
    };
    struct Result {
        bool IsCancelled = false;
        std::string Error;
    };

    SocialLogin() = default;
    virtual ~SocialLogin() = default;
    SocialLogin(const SocialLogin&) = delete;
    SocialLogin& operator=(const SocialLogin&) = delete;

    virtual Pending<> Start();  // fails when it can't be used
    virtual bool IsStarted() { return false; }
    virtual void Activate() {}  // the app has come to the front
    virtual std::string AppId() { return {}; }

    virtual Pending<Result> LogIn(std::vector<std::string> permissions, bool mayPublish);
    virtual void LogOut() {}
    virtual const Token* CurrentToken() { return nullptr; }
    virtual Pending<> RefreshToken();  // asks for a new access token in the current one's place
    Event<bool> GameShown;             // false while its pages lie over the game

    using Fields = std::vector<std::pair<std::string, std::string>>;
    virtual Pending<SocialReply> Ask(std::string method, std::string path, Fields fields);  // its graph of people
    virtual Pending<SocialReply> ShowAppRequest(std::string message);  // the player chooses to whom
    virtual void ShowShareLink(std::string link, std::string title, std::string text, std::string picture) {}
    // For its own analytics, which add up the values of events of one name.
    virtual void LogEvent(const std::string& name, const Fields& parameters = {}, double value = 0) {}
};

}  // namespace Ashvane::Engine
