#include "engine/device/SocialLogin.h"

#include <exception>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

class NoLogin : public SocialLogin {
public:
    Pending<> RefreshToken() override {
        Promise<> none;
        none.Fail(std::make_exception_ptr(Error("there is no social network here")));
        return none.Result();
    }
};

struct LoginInUse {
    NoLogin None;
    SocialLogin* Current = &None;
};

}  // namespace

Pending<SocialReply> SocialLogin::Ask(std::string, std::string, Fields) {
    const Promise<SocialReply> none;
    none.Set({"there is no social network here", ""});
    return none.Result();
}
Pending<SocialReply> SocialLogin::ShowAppRequest(std::string) { return Ask({}, {}, {}); }

SocialLogin& SocialLogin::Current() { return *PerWorld<LoginInUse>().Current; }

void SocialLogin::Use(SocialLogin& login) { PerWorld<LoginInUse>().Current = &login; }

}  // namespace Ashvane::Engine
