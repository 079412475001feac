#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/NoTransport.h"
#include "engine/net/RecordingTransport.h"
#include "kit/runtime/KitWorld.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"

namespace Halvexkit {

// The kit's shipped settings with the given server address, and with or without the Socket.IO connection.
inline std::string SettingsWith(const std::string& url, bool socket) {
    const std::string path = ASHVANE_CONTENT "/resources/Settings/ConfigurationController.json";
    Engine::Faults faults;
    Engine::Json settings = Engine::Json::Parse(Engine::Files::Read(path).value(), path, faults);
    settings.Set("API_Server_URL_Beta", url);
    settings.Set("Socket_IO_Enabled", socket);
    return settings.Text();
}

// The kit on one device, started as the game does it. `Network` is its transport. With a `folder`, stored data remains
// for the next start.
template <class Network> class KitRun : public Engine::Tracked {
public:
    explicit KitRun(const std::string& url = "http://127.0.0.1:1", const std::string& folder = {}, bool socket = false)
        : World(SettingsWith(url, socket)) {
        using Engine::Files::Folder;
        if (!folder.empty()) Engine::Files::SetFolder(Folder::Persistent, folder);
        // Only systems without a machine id read this file. All devices of a test log in with one id.
        EXPECT_TRUE(Engine::Files::Write(Engine::Files::Path(Folder::Persistent, "device-id"), "test").Good);
        Engine::HttpTransport::Use(Servers);
        ConflictHandler =
            EventManager::Instance().Subscribe<ProfileConflictEvent>(Engine::Bind<&KitRun::Resolve>(*this));
    }
    ~KitRun() override { Engine::HttpTransport::Use(m_Offline); }

    // Settings that override the shipped ones. Call it before the settings are first used.
    void Deploy(const std::string& settings) const {
        const std::string file = "/Settings/ConfigurationController.local.json";
        EXPECT_TRUE(Engine::Files::Write(World.Folder() + file, settings).Good);
    }
    StorageCommon& Start() {
        std::vector<std::unique_ptr<StorageBase>> records;
        records.push_back(std::make_unique<StorageCommon>());
        records.push_back(std::make_unique<StorageDemo>());
        StorageManager::Instance().Init(std::move(records));
        return StorageManager::Instance().GetStorage<StorageCommon>();
    }
    int Conflicts = 0;
    bool AnswersConflicts = true;
    std::shared_ptr<IEventHandler<ProfileConflictEvent>> ConflictHandler;

private:
    void Resolve(const ProfileConflictEvent& conflict) {
        ++Conflicts;
        if (!AnswersConflicts) return;
        StorageManager& storage = StorageManager::Instance();
        storage.ResolveProfileConfict(*conflict.ServerProfile, storage.ServerCopyIsNewer(*conflict.ServerProfile));
    }

    Engine::NoTransport m_Offline;

public:
    KitWorld World;
    Network Servers;
};

// Uses the real network and blocks the frame until the answer has arrived, because the frames of a test are short.
class WaitingTransport : public Engine::HttpTransport {
public:
    bool ServerIsAway = false;

    void Start(std::shared_ptr<Engine::HttpExchange> exchange) override {
        if (ServerIsAway) return m_Nobody.Start(std::move(exchange));
        m_Machine.Start(exchange);
        exchange->WaitForEnd(10);
    }
    void Connect(std::shared_ptr<Engine::SocketExchange> exchange) override { m_Machine.Connect(std::move(exchange)); }

private:
    Engine::CurlTransport m_Machine;
    Engine::RecordingTransport m_Nobody;
};

}  // namespace Halvexkit
