/*
 * Times `ShouldShowRV` for one rewarded placement. The setup registers the storage records before
 * it initialises the rules, gives the rules a stub that reports its ads as ready, and counts one
 * watched video.
 */
#include <benchmark/benchmark.h>

#include "engine/app/World.h"
#include "engine/files/Files.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"

namespace Halvexkit {
namespace {

// Stands in for the ads so that readiness is no reason for a refusal. Requests to play do nothing,
// and the callbacks passed along with them are not called.
class ReadyPlayer : public Engine::Tracked, public Plexor::AdsPlayer {
public:
    bool IsRewardReady() override { return true; }
    bool IsInterstitialReady() override { return true; }
    void PlayReward(Told, ToldWhether, const std::string&) override {}
    void PlayInterstitial(Told, const std::string&) override {}
    void ShowBanner() override {}
    void ShowMrec() override {}
    bool ShowOfferwall(const std::string&, int, ToldWhether, ToldWhether) override { return false; }
    void HandleLoad(Plexor::AD_Type) override {}
};

// Checks all rules for a placement of rewarded videos. Buttons that offer a video ask ten times per second.
void MayAFilmComeHere(benchmark::State& state) {
    const Engine::World world;
    Engine::Files::SetFolder(Engine::Files::Folder::Resources, "content/resources");
    std::vector<std::unique_ptr<StorageBase>> records;
    records.push_back(std::make_unique<StorageCommon>());
    records.push_back(std::make_unique<StorageDemo>());
    StorageManager::Instance().Init(std::move(records));
    // Locals are destroyed in reverse order, so the player goes before the world that was set up
    // first.
    ReadyPlayer player;
    AdLogicManager& rules = AdLogicManager::Instance();
    rules.Player = &player;
    rules.Init();
    AdLogicModel::Instance().AddRewardedVideoWatchCount(RewardedVideoPositionEnum::E_Rebirth);
    // A refusal could return after the first failed rule and look too fast, so the benchmark runs
    // only when the video is granted.
    if (!rules.ShouldShowRV("E_Rebirth", false)) return state.SkipWithError("it is refused");
    for (auto _ : state) benchmark::DoNotOptimize(rules.ShouldShowRV("E_Rebirth", false));
}
BENCHMARK(MayAFilmComeHere);

}  // namespace
}  // namespace Halvexkit
