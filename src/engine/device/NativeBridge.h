#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

// Something that lives on the other side of the bridge.
class NativeObject {
public:
    virtual ~NativeObject() = default;
};

using NativeValue = std::variant<std::nullptr_t, bool, int, std::int64_t, std::string, std::vector<int>,
                                 std::vector<std::int64_t>, std::shared_ptr<NativeObject>>;

// The phone's own classes, haptics among them. An exception over there is an Error here.
class NativeBridge {
public:
    virtual ~NativeBridge() = default;
    virtual NativeValue CallStatic(std::string_view className, std::string_view method,
                                   std::vector<NativeValue> arguments) = 0;
    virtual NativeValue Call(NativeObject& object, std::string_view method, std::vector<NativeValue> arguments) = 0;
    virtual NativeValue StaticField(std::string_view className, std::string_view field) = 0;

    static NativeBridge& Current();         // until another is used one that leads nowhere: every answer is none
    static void Use(NativeBridge& bridge);  // which must outlive its use
};

std::shared_ptr<NativeObject> RunningActivity();  // what stands for the running app over there; none without a phone

}  // namespace Ashvane::Engine
