#pragma once

#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// The social network's login, an outside service.
class SocialLogin {
public:
    virtual ~SocialLogin() = default;
    virtual Pending<> RefreshToken() = 0;  // asks for a new access token in the current one's place

    static SocialLogin& Current();        // until another is used one that knows nobody: everything fails
    static void Use(SocialLogin& login);  // which must outlive its use
};

}  // namespace Ashvane::Engine
