#include "engine/device/SocialLogin.h"

#include <exception>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

constexpr const char* Nobody = "there is no social network here";

Pending<> Failed() {
    const Promise<> none;
    none.Fail(std::make_exception_ptr(Error(Nobody)));
    return none.Result();
}

}  // namespace

Pending<> SocialLogin::Start() { return Failed(); }
Pending<> SocialLogin::RefreshToken() { return Failed(); }

Pending<SocialLogin::Result> SocialLogin::LogIn(std::vector<std::string>, bool) {
    const Promise<Result> none;
    none.Set({false, Nobody});
    return none.Result();
}

Pending<SocialReply> SocialLogin::Ask(std::string, std::string, Fields) {
    const Promise<SocialReply> none;
    none.Set({Nobody, ""});
    return none.Result();
}
Pending<SocialReply> SocialLogin::ShowAppRequest(std::string) { return Ask({}, {}, {}); }

}  // namespace Ashvane::Engine
