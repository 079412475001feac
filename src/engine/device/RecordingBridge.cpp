#include "engine/device/RecordingBridge.h"

#include <utility>

namespace Ashvane::Engine {

NativeValue RecordingBridge::CallStatic(std::string_view className, std::string_view method,
                                        std::vector<NativeValue> arguments) {
    return Ask({std::string(className), std::string(method), std::move(arguments)});
}

NativeValue RecordingBridge::Call(NativeObject& object, std::string_view method, std::vector<NativeValue> arguments) {
    return Ask({{}, std::string(method), std::move(arguments), &object});
}

NativeValue RecordingBridge::StaticField(std::string_view className, std::string_view field) {
    return Ask({std::string(className), std::string(field), {}});
}

NativeValue RecordingBridge::Ask(const Question& question) {
    Asked.push_back(question);
    return Answer ? Answer(question) : nullptr;
}

}  // namespace Ashvane::Engine
