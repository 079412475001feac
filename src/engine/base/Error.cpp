#include "engine/base/Error.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <typeinfo>

namespace Ashvane::Engine {

// Return addresses only. Resolving their names takes a hundred times as long, and most errors are never asked for a
// trace.
struct Error::Trace {
    std::array<void*, 48> Calls{};
    int First = 0, Count = 0;  // Calls[First] is the call that made the error
};

namespace {

std::string NameOfCall(void* returnAddress) {
    // The return address may already belong to the next function, so looks up the byte before it.
    char* const call = static_cast<char*>(returnAddress) - 1;
    Dl_info symbol{};
    if (dladdr(call, &symbol) == 0 || symbol.dli_fname == nullptr) return fmt::format("{}", returnAddress);
    if (symbol.dli_sname != nullptr) return FullName(symbol.dli_sname);
    const std::string_view file = symbol.dli_fname;
    const auto offset = call - static_cast<char*>(symbol.dli_fbase);
    return fmt::format("{}+{:#x}", file.substr(file.rfind('/') + 1), offset);  // the form that addr2line reads
}

}  // namespace

Error::Error(const std::string& message) : std::runtime_error(message), m_Inner(std::current_exception()) {
    auto trace = std::make_shared<Trace>();
    trace->Count = backtrace(trace->Calls.data(), int(trace->Calls.size()));
    const auto maker = std::find(trace->Calls.begin(), trace->Calls.end(), __builtin_return_address(0));
    if (maker != trace->Calls.end()) trace->First = int(maker - trace->Calls.begin());
    m_Trace = std::move(trace);
}

std::string Error::StackTrace() const {
    std::string lines;
    for (int i = m_Trace->First; i < m_Trace->Count; i++) lines += NameOfCall(m_Trace->Calls[i]) + "\n";
    return lines;
}

MissingObject::MissingObject() : Error("a reference was used whose object is gone") {}

std::string Describe(const std::exception_ptr& error) {
    if (error == nullptr) return "no error";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return ReadableName(typeid(known).name()) + ": " + known.what();
    } catch (...) {
        return "an error of unknown type";
    }
}

std::string FullName(const char* mangled) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                      std::free);
    return name != nullptr ? name.get() : mangled;
}

std::string ReadableName(const char* mangled) {
    const std::string name = FullName(mangled);
    const std::size_t last = name.rfind("::", name.find('<'));
    return last == std::string::npos ? name : name.substr(last + 2);
}

}  // namespace Ashvane::Engine
