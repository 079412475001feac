#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "kit/assets/check/CheckLog.h"
#include "kit/assets/versions/VersionInfo.h"

namespace Halvexkit::Asset {

// For testers: fills the download folder anew, from the app and from the server, loads everything in it and tells what
// is wrong. It begins with its scene, which comes in a bundle of its own, and always ends with a verdict.
class AssetCheck : public Engine::Component {
public:
    Engine::Ref<Engine::ScrollView> scrollControl;  // around the text
    Engine::Ref<Engine::Text> text;

    static void CheckStart();  // leaves the present scene

    // Lines of its text. A refreshing one takes the place of the one before, if that was refreshing, too.
    void Log(const std::string& value, bool refreshEndLine = false);
    void Fail(const std::string& value);  // red; the verdict will be, too
    void Warning(const std::string& value);
    void Result();  // the verdict

protected:
    void OnStart() override;

private:
    using Names = std::vector<std::string>;

    struct Packed {  // a bundle that comes with the app
        std::string Name, Md5;
    };

    Engine::Routine Check();
    Engine::Routine Guarded(Engine::Routine step);
    Engine::Routine InitVersion();
    Engine::Routine CheckInitPackage();
    static std::vector<Packed> InitialPackage(const VersionInfo& version);
    Engine::Routine CopyToDownloadFolder(Packed bundle);
    Engine::Routine DownLoadAllAsset();
    void OnDownloaded(const DownloadInfo& info);
    Engine::Routine CheckAllAsset();
    Engine::Routine CheckAsset(Names bundleNames);
    void CheckObject(const std::string& address, const std::string& bundleName);

    void LogProgress(std::string_view form, double done, double all, bool refreshEndLine = true);  // as a percentage
    Engine::Routine Bottom();  // scrolls there once the text is laid out

    CheckLog m_Log;
    std::shared_ptr<VersionInfo> m_LocalVersion, m_RemoteVersion;  // the app's own, and the server's if it has one
    std::size_t m_Outstanding = 0;                                 // downloads
    bool m_HasFailed = false;
};

}  // namespace Halvexkit::Asset
