#pragma once

#include <exception>
#include <memory>
#include <stdexcept>
#include <string>

namespace Ashvane::Engine {

// Thrown by the engine layer; the game's own errors may derive from it.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message);

    std::string TypeName() const;                         // "MissingObject"
    std::string StackTrace() const;                       // where it was made, one call a line
    std::exception_ptr Inner() const { return m_Inner; }  // what was being handled when this one was made

private:
    struct Trace;
    std::shared_ptr<const Trace> m_Trace;
    std::exception_ptr m_Inner;
};

// A reference was used whose thing is gone.
class MissingObject : public Error {
public:
    MissingObject();
};

std::string Describe(const std::exception_ptr& error);  // "MissingObject: ..." for a log line
std::string ReadableName(const char* mangled);          // of a std::type_info; "MissingObject", without its namespaces
std::string FullName(const char* mangled);              // the same with them: "Ashvane::Engine::MissingObject"

}  // namespace Ashvane::Engine
