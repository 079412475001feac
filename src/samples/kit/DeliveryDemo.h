#pragma once

#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"
#include "kit/assets/Fwd.h"

namespace Ashvane {

// Shows a delivered text, in the order in which a game starts with delivered assets. Without a server it is the text
// that came with the app.
class DeliveryDemo : public Engine::Component {
protected:
    void OnStart() override;

private:
    static constexpr const char* Group = "Base";
    static constexpr const char* Bundle = "ui/words.ab";  // the full name, as the version documents have it

    Engine::Routine Begin();
    void OnVersions(bool fromServer);
    void OnDownloaded(const Halvexkit::Asset::DownloadInfo& info);
    void OnSaved(const Engine::Pending<>& saved) { ShowText(); }
    void ShowText();
};

}  // namespace Ashvane
