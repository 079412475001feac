/*
 * Keeps the bridge to the phone's runtime for each world and starts with one that answers null to
 * everything. Code can therefore call Current without asking whether there is a phone, as long as
 * it handles null results.
 */
#include "engine/device/NativeBridge.h"

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

class NoBridge : public NativeBridge {
public:
    // Here nullptr selects the variant's std::nullptr_t alternative, not an empty shared_ptr.
    NativeValue CallStatic(std::string_view, std::string_view, std::vector<NativeValue>) override { return nullptr; }
    NativeValue Call(NativeObject&, std::string_view, std::vector<NativeValue>) override { return nullptr; }
    NativeValue StaticField(std::string_view, std::string_view) override { return nullptr; }
};

struct BridgeInUse {
    NoBridge None;
    NativeBridge* Current = &None;
};

}  // namespace

NativeBridge& NativeBridge::Current() { return *PerWorld<BridgeInUse>().Current; }

void NativeBridge::Use(NativeBridge& bridge) { PerWorld<BridgeInUse>().Current = &bridge; }

std::shared_ptr<NativeObject> RunningActivity() {
    const NativeValue activity = NativeBridge::Current().StaticField("com.ashvane.engine.Player", "currentActivity");
    // get_if gives a null pointer when the value holds another type, as with NoBridge, so no
    // exception is thrown and the result is nullptr.
    const auto* const object = std::get_if<std::shared_ptr<NativeObject>>(&activity);
    return object != nullptr ? *object : nullptr;
}

}  // namespace Ashvane::Engine
