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

// For testers: empties the download folder, fills it from the app and the server, loads all assets in it and shows the
// errors. Its scene comes in a bundle of its own. The check always ends with a result.
class AssetCheck : public Engine::Component {
public:
    Engine::Ref<Engine::ScrollView> scrollControl;  // contains the text
    Engine::Ref<Engine::Text> text;

    static void CheckStart();  // replaces the current scene with that of the check

    // Adds a line to the text. With `refreshEndLine` it replaces the previous line, if that was added the same way.
    void Log(const std::string& value, bool refreshEndLine = false);
    void Fail(const std::string& value);  // adds a red line; the result will be a failure
    void Warning(const std::string& value);
    void Result();  // shows the result

protected:
    void OnStart() override;

private:
    using Names = std::vector<std::string>;

    struct Packed {  // a bundle that ships with the app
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
    Engine::Routine Bottom();  // scrolls to the bottom after the next layout

    CheckLog m_Log;
    // The documents of the app and, if there is one, of the server.
    std::shared_ptr<VersionInfo> m_LocalVersion, m_RemoteVersion;
    std::size_t m_Outstanding = 0;  // downloads that haven't ended yet
    bool m_HasFailed = false;
};

}  // namespace Halvexkit::Asset
