#pragma once

#include <filesystem>

#include "core/systems/SystemController.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "kit/bridge/PhoneLine.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "support/FreshFolder.h"
#include "support/GameWorld.h"

namespace Ashvane {

// One run of the game on a phone. Times are seconds since its start.
struct Session {
    int Seconds = 40;
    bool IsOnline = true;
    std::string Fates;             // of its first requests; see PhoneLine
    std::optional<int> LastWrite;  // the process is killed after so many changes of the stored settings
    std::optional<int> AppChangesAt, BuysAt;
    std::string Purchase;
};

struct Purchase {
    int Phone = 0;                // -1: made by support
    std::int64_t Time = 0;        // UTC milliseconds
    std::set<std::string> Known;  // the purchases that the phone had seen before
    bool WasStored = false;       // has been on the server
    bool WasAnswered = false;     // a phone has got the server's answer to the upload
};

// A phone with the game. What it has stored outlives its sessions.
class Phone : public Engine::Tracked {
public:
    explicit Phone(unsigned seed) : m_Random(seed) {}

    std::int64_t ClockError = 0;  // milliseconds by which its clock is ahead
    std::set<std::string> Owned;  // the purchases in its profile at the end of the last session
    // Those that have ever been there, or would have been if the game had asked the server at its start.
    std::set<std::string> Seen;

    // Returns the purchase that was made. `answered` gets those whose upload was answered.
    std::optional<Purchase> Play(const Session& session, ProfileServer& server, std::set<std::string>& answered) {
        const std::size_t before = Settings().size();
        const std::set<std::string> seenBefore = Seen;
        const auto death = [&] {
            return session.LastWrite ? EndOfWrite(before, *session.LastWrite) : std::string::npos;
        };
        PhoneLine line(server, session.IsOnline, session.Fates, [&] { return death() != std::string::npos; });
        std::optional<Purchase> purchase;
        {
            GameWorld world({}, {AddCoreKinds, AddCoreSystems, [] { SystemController::Add<HalvexSDKSystem>(); }});
            Begin(world, server.Now);
            Engine::HttpTransport::Use(line);
            purchase = Live(world, session, server, line);
        }
        if (death() != std::string::npos) {
            std::filesystem::resize_file(m_Folder / "settings", death());
            Seen = seenBefore;  // what the phone had stored is seen at its next start
        }
        answered = std::move(line.Answered);
        return purchase;
    }

    // The release before took each save for a change by the player, and remembered no times beside the versions.
    // Nothing can be said for a phone that has only run that release, and never met the server.
    void OpenWithOldRelease(std::int64_t now) {
        GameWorld world;
        Begin(world, now);
        std::vector<std::unique_ptr<Halvexkit::StorageBase>> records;
        records.push_back(std::make_unique<Halvexkit::StorageCommon>());
        Halvexkit::StorageManager& storage = Halvexkit::StorageManager::Instance();
        storage.Init(std::move(records));
        if (storage.RemoteVersionACK() == 0) return;
        Halvexkit::PlayerRecord()->UpdatedAt.Load(std::uint64_t(now + ClockError));
        storage.SetLocalVersion(storage.LocalVersion() + 1);
        storage.SetRemoteVersionACK(storage.RemoteVersionACK());
        storage.SetRemoteVersionSYN(storage.RemoteVersionSYN());
    }

private:
    void Begin(Engine::World& world, std::int64_t now) {
        using Engine::Files::Folder;
        Engine::Files::SetFolder(Folder::Persistent, m_Folder.Path());
        Engine::Files::SetFolder(Folder::Resources, ASHVANE_CONTENT "/resources");
        world.SetTime(now + ClockError);
        Engine::Random::Use(m_Random);
    }
    // The frames of a session, one a second.
    std::optional<Purchase> Live(GameWorld& world, const Session& session, ProfileServer& server, PhoneLine& line) {
        bool isInGame = false;
        std::optional<Purchase> purchase;
        SystemController::ScheduleAllSystem();
        Look();
        SystemController::HalvexSDKSystem->OnEnterGame = Engine::BindClosure(*this, [&] { isInGame = true; });
        if (session.IsOnline && session.Fates.empty() && !session.LastWrite) Seen.merge(server.Purchases());
        SystemController::HalvexSDKSystem->Login();
        Halvexkit::StorageDemo& profile = Profile();
        for (int second = 0; second < session.Seconds && !line.IsDead(); ++second) {
            if (second == session.AppChangesAt) profile.AdSettingWatchCount = profile.AdSettingWatchCount + 1;
            if (session.BuysAt && second >= *session.BuysAt && isInGame && !purchase) {
                Look();
                purchase = {.Time = server.Now, .Known = Seen};
                profile.Level.Set(session.Purchase, true);
            }
            world.Frame(1);
            server.Now += 1000;
            line.Pass();
        }
        Look();
        return purchase;
    }
    static Halvexkit::StorageDemo& Profile() {
        return Halvexkit::StorageManager::Instance().GetStorage<Halvexkit::StorageDemo>();
    }
    void Look() {
        Owned.clear();
        for (const auto& [name, owned] : Profile().Level.Entries()) Owned.insert(name);
        Seen.insert(Owned.begin(), Owned.end());
    }

    // Each write adds a line to the file of the settings, with the line break first. npos when there are fewer writes.
    std::string Settings() const { return Engine::Files::Read(m_Folder / "settings").value_or(""); }
    std::size_t EndOfWrite(std::size_t from, int number) const {
        const std::string settings = Settings();
        std::size_t end = settings.find('\n', from);
        for (; number > 0 && end != settings.npos; --number) end = settings.find('\n', end + 1);
        return end;
    }

    Engine::FreshFolder m_Folder;
    Engine::SeededRandom m_Random;  // phones don't draw the same numbers
};

}  // namespace Ashvane
