#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"
#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// An answer of the social network. Text is JSON, and valid only when Error is "".
struct SocialReply {
    std::string Error, Text;
    bool IsCancelled = false;  // the player has cancelled it, so there is no reply
};

// The login of a social network. This base class is the implementation without such a service: nobody is logged in, and
// every call fails.
class SocialLogin : public PortInUse<SocialLogin> {
public:
    struct Token {
        std::string Text, UserId;  // Text is a secret, never log it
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

    virtual Pending<> Start();  // fails when the service isn't available
    virtual bool IsStarted() { return false; }
    virtual void Activate() {}  // call when the app has come to the foreground
    virtual std::string AppId() { return {}; }

    virtual Pending<Result> LogIn(std::vector<std::string> permissions, bool mayPublish);
    virtual void LogOut() {}
    virtual const Token* CurrentToken() { return nullptr; }
    virtual Pending<> RefreshToken();  // replaces the current access token with a new one
    Event<bool> GameShown;  // raised with false when the service's pages cover the game, with true afterwards

    using Fields = std::vector<std::pair<std::string, std::string>>;
    // A request to the network's graph API.
    virtual Pending<SocialReply> Ask(std::string method, std::string path, Fields fields);
    virtual Pending<SocialReply> ShowAppRequest(std::string message);  // the player chooses the recipients
    virtual void ShowShareLink(std::string link, std::string title, std::string text, std::string picture) {}
    // For the network's analytics, which sum the values of events with the same name.
    virtual void LogEvent(const std::string& name, const Fields& parameters = {}, double value = 0) {}
};

}  // namespace Ashvane::Engine
