// The cost of the player's profile and analytics events in the game's frames.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/app/World.h"
#include "engine/files/Files.h"
#include "engine/net/NoTransport.h"
#include "engine/net/RecordingTransport.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Halvexkit {
namespace {

class Player {
public:
    Player() {
        Engine::HttpTransport::Use(m_Servers);
        Engine::Files::SetFolder(Engine::Files::Folder::Resources, "content/resources");
        Engine::Files::SetFolder(Engine::Files::Folder::Persistent, m_Folder);
        std::vector<std::unique_ptr<StorageBase>> records;
        records.push_back(std::make_unique<StorageCommon>());
        StorageManager::Instance().Init(std::move(records));
    }
    ~Player() {
        Engine::HttpTransport::Use(m_Offline);
        std::filesystem::remove_all(m_Folder);
    }
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    void Play() { BIManager::Instance().SendCommonGameEvent({}, {"room 10303", "cleared after 40 seconds"}); }

private:
    Engine::NoTransport m_Offline;
    Engine::World m_World;
    Engine::RecordingTransport m_Servers;
    std::string m_Folder = std::filesystem::temp_directory_path() / "ashvane_services_bench";
};

void SendAnEvent(benchmark::State& state) {
    Player player;
    for (auto _ : state) player.Play();
}
BENCHMARK(SendAnEvent)->Unit(benchmark::kMicrosecond);

void SaveTheProfile(benchmark::State& state) {
    const Player player;
    for (auto _ : state) StorageManager::Instance().SaveToLocal();
}
BENCHMARK(SaveTheProfile)->Unit(benchmark::kMicrosecond);

// The queue fills up in a long play without a network. Only the start of a video and the end of the app wait for this.
void BackUpAFullQueue(benchmark::State& state) {
    Player player;
    for (int i = 0; i < 4096; i++) player.Play();
    for (auto _ : state) BIManager::Instance().LocalBackupImmediately();
}
BENCHMARK(BackUpAFullQueue)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Halvexkit
