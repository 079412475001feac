/*
 * Brings up the asset store and then loads the patch, if there is one, as a chain of callbacks:
 * initialisation, a check that the patch exists, loading, applying. The start finishes at the end
 * of this chain, or right after the check when there is no patch. Systems that depend on this one
 * begin only then.
 */
#include "core/systems/HotfixSystem.h"

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "engine/base/Log.h"
#include "engine/codec/Base64.h"
#include "engine/patch/PatchRuntime.h"

namespace Ashvane {

namespace {

void Load(const Engine::BytesAsset* patch) {
    // A null asset ends here, before the key is decoded.
    if (patch == nullptr) throw Engine::Error("its file can't be read");
    const std::string publicKey = Engine::Codec::FromBase64(ASHVANE_PATCH_KEY).value_or("");
    Engine::PatchRuntime(publicKey).Load(patch->Bytes);
}

}  // namespace

void HotfixSystem::Start() {
    Engine::Assets::Initialise().Then(Engine::Bind<&HotfixSystem::AddressableInitComplete>(*this));
}

void HotfixSystem::AddressableInitComplete(const Engine::Pending<>&) {
    if (!AddressableUtility::AddressableResourceExists(AddressDefine::HotfixPatch)) return StartFinish();
    AddressableUtility::LoadObject(AddressDefine::HotfixPatch, Engine::Bind<&HotfixSystem::HotfixCallBack>(*this));
}

void HotfixSystem::HotfixCallBack(Engine::BytesAsset* patch) {
    try {
        Load(patch);
    } catch (const std::exception& refusal) {  // a bad patch must not keep the player from the game
        Engine::Log::Write(Engine::LogLevel::Error, "The game runs without its patch: " + std::string(refusal.what()));
    }
    // The asset is released only after `Load` is done with its bytes, and before `StartFinish`,
    // which can start the waiting systems within the call.
    AddressableUtility::Release(patch);
    StartFinish();
}

}  // namespace Ashvane
