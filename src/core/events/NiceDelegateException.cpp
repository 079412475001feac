/*
 * Builds the error's text from the listener's target and method and a description of the exception
 * that it threw.
 */
#include "core/events/NiceDelegateException.h"

#include "engine/base/Text.h"

namespace Ashvane {

NiceDelegateException::NiceDelegateException(const std::string& target, const std::string& method,
                                             const std::exception_ptr& source)
    : Error(Engine::Format("执行委托[{0}.{1}]失败 => \n{2}", target, method, Engine::Describe(source))) {}

}  // namespace Ashvane
