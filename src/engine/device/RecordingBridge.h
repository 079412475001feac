#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/device/NativeBridge.h"

namespace Ashvane::Engine {

// For tests: records the calls and gives scripted answers.
class RecordingBridge : public NativeBridge {
public:
    struct Question {
        std::string Class;  // "" for a call on an object
        std::string Name;   // name of the method or the field
        std::vector<NativeValue> Arguments;
        NativeObject* Object = nullptr;
    };

    std::vector<Question> Asked;                         // oldest first
    std::function<NativeValue(const Question&)> Answer;  // without it every call returns null; may throw an Error

    NativeValue CallStatic(std::string_view className, std::string_view method,
                           std::vector<NativeValue> arguments) override;
    NativeValue Call(NativeObject& object, std::string_view method, std::vector<NativeValue> arguments) override;
    NativeValue StaticField(std::string_view className, std::string_view field) override;

private:
    NativeValue Ask(const Question& question);
};

}  // namespace Ashvane::Engine
