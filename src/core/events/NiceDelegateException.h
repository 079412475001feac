#pragma once

#include <exception>
#include <string>

#include "engine/base/Error.h"

namespace Ashvane {

// How a listener's error is reported: with the listener that failed.
class NiceDelegateException : public Engine::Error {
public:
    NiceDelegateException(const std::string& target, const std::string& method, const std::exception_ptr& source);
};

}  // namespace Ashvane
