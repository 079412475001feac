#pragma once

#include <exception>
#include <string>

#include "engine/base/Error.h"

namespace Ashvane {

// The error of a listener, with the listener's name.
class NiceDelegateException : public Engine::Error {
public:
    NiceDelegateException(const std::string& target, const std::string& method, const std::exception_ptr& source);
};

}  // namespace Ashvane
