/*
 * Reports an exception from a listener together with the listener's name, split at the last "::".
 * "Ashvane::GuiConsole::OnFrame" gives the target "Ashvane::GuiConsole" and the method "OnFrame";
 * a name without "::" is all method.
 */
#include "core/events/AbstractNiceDelegate.h"

#include "core/events/NiceDelegateException.h"
#include "engine/base/Guard.h"

namespace Ashvane {

void ReportListener(const std::string& name, std::exception_ptr error) {
    const std::size_t method = name.rfind("::");
    const std::string target = method != std::string::npos ? name.substr(0, method) : "";
    const std::string called = method != std::string::npos ? name.substr(method + 2) : name;
    Engine::Guard::Report(std::make_exception_ptr(NiceDelegateException(target, called, error)));
}

}  // namespace Ashvane
