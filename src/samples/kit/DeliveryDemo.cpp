/*
 * Brings one bundle up to date and then shows a text. The steps form a chain of callbacks: patch
 * the versions if needed, load the version file, download what is outdated, record it as local,
 * show the text. When nothing is outdated or a download fails, the chain goes straight to the
 * text.
 */
#include "samples/kit/DeliveryDemo.h"

#include "engine/assets/DataAssets.h"
#include "engine/data/Kinds.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/StartRoutine.h"
#include "engine/ui/Text.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/assets/versions/VersionManager.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, DeliveryDemo);

using namespace Halvexkit::Asset;

void DeliveryDemo::OnStart() { Engine::StartRoutine(*this, Begin()); }

Engine::Routine DeliveryDemo::Begin() {
    VersionManager& versions = VersionManager::Instance();
    if (VersionManager::IsNeedPatchVersionAfterOverLayInstall()) {
        // The routine pauses here, so the version file is loaded only after the patch has
        // finished.
        co_yield Engine::Wait::For(versions.PatchVersionAfterOverLayInstall());
    }
    versions.LoadVersionFile(Engine::Bind<&DeliveryDemo::OnVersions>(*this));
}

// Without an answer of the server, only a missing bundle is outdated.
void DeliveryDemo::OnVersions(bool) {
    const auto outdated = VersionManager::Instance().GetUpdateFilesDict(Group, Bundle);
    if (outdated.empty()) return ShowText();
    // Each file reports on its own, so with several files the text is set several times.
    for (const auto& [name, digest] : outdated) {
        DownloadManager::Instance().DownloadInSeconds(name, digest, Engine::Bind<&DeliveryDemo::OnDownloaded>(*this));
    }
}

void DeliveryDemo::OnDownloaded(const DownloadInfo& info) {
    if (info.result != DownloadResult::Success) return ShowText();
    // Only a file that has arrived is recorded as local, and the text waits until that is done.
    VersionManager::Instance()
        .RefreshRemoteToLocal(VersionManager::Files{info.fileName})
        .Then(Engine::Bind<&DeliveryDemo::OnSaved>(*this));
}

void DeliveryDemo::ShowText() {
    const auto text = ResourcesManager::Instance().LoadResource<Engine::TextAsset>("UI/Words/Greeting");
    Object().Get<Engine::Text>()->Content = text ? text->Bytes : "The delivered text is missing.";
}

}  // namespace Ashvane
