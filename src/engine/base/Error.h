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

    std::string StackTrace() const;                       // of the place where the error was made, one call a line
    std::exception_ptr Inner() const { return m_Inner; }  // the error that was being handled when this one was made

private:
    struct Trace;
    std::shared_ptr<const Trace> m_Trace;
    std::exception_ptr m_Inner;
};

// Thrown when a Ref or Lease is dereferenced after its object was destroyed.
class MissingObject : public Error {
public:
    MissingObject();
};

std::string Describe(const std::exception_ptr& error);  // "MissingObject: ..." for a log line
std::string ReadableName(const char* mangled);  // from std::type_info::name: "MissingObject", without namespaces
std::string FullName(const char* mangled);      // with namespaces: "Ashvane::Engine::MissingObject"

}  // namespace Ashvane::Engine
