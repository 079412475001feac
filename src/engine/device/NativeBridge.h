#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

// An object of the phone's runtime.
class NativeObject {
public:
    virtual ~NativeObject() = default;
};

using NativeValue = std::variant<std::nullptr_t, bool, int, std::int64_t, std::string, std::vector<int>,
                                 std::vector<std::int64_t>, std::shared_ptr<NativeObject>>;

// Calls classes of the phone's runtime, such as its haptics. Its exceptions are thrown as Error.
class NativeBridge {
public:
    virtual ~NativeBridge() = default;
    virtual NativeValue CallStatic(std::string_view className, std::string_view method,
                                   std::vector<NativeValue> arguments) = 0;
    virtual NativeValue Call(NativeObject& object, std::string_view method, std::vector<NativeValue> arguments) = 0;
    virtual NativeValue StaticField(std::string_view className, std::string_view field) = 0;

    static NativeBridge& Current();         // by default a bridge whose calls all return null
    static void Use(NativeBridge& bridge);  // the bridge must outlive its use
};

std::shared_ptr<NativeObject> RunningActivity();  // the phone's object for the running app; nullptr when not on a phone

}  // namespace Ashvane::Engine
