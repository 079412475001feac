#pragma once

#include <fmt/format.h>

#include <map>
#include <string>

#include "engine/net/RecordingTransport.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/KitWorld.h"

namespace Halvexkit::Asset {

// A device with an app, and a file server. The server's files are keyed by the part of the address that follows the
// common one.
class DeliveryWorld : public Engine::Tracked {
public:
    // `build` is the app's build, whose installation contains `ui/main.ab`. With a `folder`, stored files outlive this
    // object.
    using Bundles = std::map<std::string, std::string>;
    explicit DeliveryWorld(const std::string& folder = {}, const std::string& build = "app1",
                           const Bundles& bundles = {{"ui/main.ab", "old"}}) {
        if (!folder.empty()) Engine::Files::SetFolder(Engine::Files::Folder::Persistent, folder);
        Write(Engine::Files::Folder::Resources, "Settings/ConfigurationController.json",
              R"({"Res_Server_URL_Beta": "http://127.0.0.1/res/", "API_Server_URL_Beta": "http://127.0.0.1",
                  "API_Server_Secret_Beta": "secret",
                  "m_RijndaelKey": "MDEyMzQ1Njc4OWFiY2RlZjAxMjM0NTY3ODlhYmNkZWY=",
                  "m_RijndaelIV": "MDEyMzQ1Njc4OWFiY2RlZg=="})");
        Write(Engine::Files::Folder::Resources, "Settings/AssetConfigController.json",
              R"({"Groups": [{"GroupName": "Base", "Paths": [{"Path": "UI/Main", "InInitialPacket": true}]}]})");
        Engine::Files::SetFolder(Engine::Files::Folder::Streaming, World.Folder() + "/Streaming");
        Write(Engine::Files::Folder::Resources, "versionfile/Version.txt", Document(build, bundles).Text());
        Write(Engine::Files::Folder::Streaming, "android/ui/main.ab", bundles.at("ui/main.ab"));
        Engine::HttpTransport::Use(Server);
        Server.Answer = [this](const Engine::HttpRequest& request) { return Serve(request); };
    }
    ~DeliveryWorld() override { Engine::HttpTransport::Use(m_Nothing); }

    static void Write(Engine::Files::Folder folder, const std::string& name, const std::string& bytes) {
        const auto written = Engine::Files::Write(Engine::Files::Path(folder, name), bytes);
        if (!written.Good) throw Engine::Error(written.Text);
    }
    // Puts the bundles and their document on the server.
    void Publish(const Bundles& bundles) {
        Files["Version.1.txt"] = Document("server", bundles).Text();
        for (const auto& [name, bytes] : bundles) Files["v1/" + name] = bytes;
    }
    static VersionInfo Document(const std::string& build, const Bundles& bundles) {
        VersionInfo document;
        document.Version = "v1";
        document.UniqueID = build;
        const auto group = std::make_shared<VersionItemInfo>();
        for (const auto& [name, bytes] : bundles) {
            const std::string digest = AssetUtils::FormatMD5(AssetUtils::CreateMD5(bytes));
            group->Add(name, {.AssetBundleName = name,
                              .HashString = "hash of " + (bytes.size() > 20 ? digest : bytes),
                              .Md5 = digest});
        }
        document.Add("Base", group);
        return document;
    }
    std::optional<Engine::HttpReply> Serve(const Engine::HttpRequest& request) {
        const std::string address = "http://127.0.0.1/res/android/";
        if (!request.Url.starts_with(address)) return std::nullopt;
        const std::string name = request.Url.substr(address.size());
        if (Disturb) {
            if (const auto disturbed = Disturb(request)) return disturbed;
        }
        const auto file = Files.find(name);
        if (file == Files.end()) return Engine::HttpReply{.Status = 404};
        Engine::HttpReply reply{200, file->second, {{"Content-Length", std::to_string(file->second.size())}}};
        if (request.Method == "HEAD") reply.Body.clear();
        for (const auto& [header, value] : request.Headers) {
            if (header != "Range") continue;
            const std::size_t first = std::stoul(value.substr(std::string("bytes=").size()));
            if (first >= file->second.size()) return Engine::HttpReply{.Status = 416};
            const std::size_t size = file->second.size();
            reply.Status = 206;
            reply.Headers.emplace_back("Content-Range", fmt::format("bytes {}-{}/{}", first, size - 1, size));
            reply.Body.erase(0, first);
        }
        return reply;
    }
    template <class F> bool RunUntil(F isDone) {
        for (int frame = 0; frame < 1000 && !isDone(); frame++) World.Frame();
        return isDone();
    }
    static std::optional<std::string> Downloaded(const std::string& name) {
        return Engine::Files::Read(FilePathTools::GetBundleLoadPath(name));
    }

    KitWorld World{"{}"};
    Engine::RecordingTransport Server;
    std::map<std::string, std::string> Files;
    std::function<std::optional<Engine::HttpReply>(const Engine::HttpRequest&)> Disturb;

private:
    Engine::RecordingTransport m_Nothing;
};

}  // namespace Halvexkit::Asset
