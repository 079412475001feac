#include "engine/app/World.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <deque>
#include <filesystem>

#include "engine/app/Start.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/files/ScratchFolder.h"
#include "engine/input/InputState.h"
#include "engine/loop/Routines.h"
#include "engine/net/NoTransport.h"

namespace Ashvane::Engine {

namespace {

class ScriptedDraws : public RandomSource {
public:
    double Next() override {
        if (Script.empty()) return m_Rest.Next();
        const double next = Script.front();
        Script.pop_front();
        return next;
    }
    std::deque<double> Script;

private:
    SeededRandom m_Rest{1};
};

class ScriptedClock : public WallClock {
public:
    std::int64_t UtcMilliseconds() override { return Utc; }
    std::int64_t MonotonicMilliseconds() override { return std::int64_t(Passed); }
    int OffsetMinutes(std::int64_t) override { return 0; }
    std::string ZoneName() override { return "UTC"; }

    std::atomic<std::int64_t> Utc = 1'600'000'000'000;  // atomic, since other threads read clocks too
    std::atomic<double> Passed = 0;
};

}  // namespace

struct World::Devices : Tracked {
    ScriptedDraws Draws;
    ScriptedClock Clock;
    NoTransport Network;
    std::vector<std::string> Lines;
    Files::ScratchFolder Folder;

    void Keep(const std::string& text, const std::string&, LogLevel) { Lines.push_back(text); }
};

World::World(std::string contentFolder, std::vector<Setup> folders) : m_Devices(std::make_unique<Devices>()) {
    Log::Written().Add(Bind<&Devices::Keep>(*m_Devices));
    Log::Echo(false);
    Random::Use(m_Devices->Draws);
    WallClock::Use(m_Devices->Clock);
    HttpTransport::Use(m_Devices->Network);
    using Files::Folder;
    for (const auto& [folder, name] :
         {std::pair(Folder::Persistent, "saves"), std::pair(Folder::Temporary, "temporary")}) {
        const std::string path = m_Devices->Folder.Path() + "/" + name;
        std::filesystem::create_directory(path);
        Files::SetFolder(folder, path);
    }
    Files::SetFolder(Folder::Content, contentFolder);
    Files::SetFolder(Folder::Streaming, ASHVANE_BUILT_CONTENT "/delivery/streaming");
    Files::SetFolder(Folder::Resources, contentFolder + "/resources");
    Files::SetFolder(Folder::MadeResources, ASHVANE_BUILT_CONTENT "/resources");
    Faults faults;
    StartWorld(contentFolder, folders, faults);
    if (faults) Guard::Report(std::make_exception_ptr(Error(faults.Text())));
}

World::~World() {
    m_State.Use();
    EndWorld();
    if (PerWorld<Routines>().Count() > 0) {
        Guard::Report(std::make_exception_ptr(Error("a routine outlives all objects")));
    }
}

void World::Frame(float seconds) {
    m_State.Use();
    m_Devices->Clock.Passed = m_Devices->Clock.Passed + double(seconds) * 1000;
    m_Devices->Clock.Utc += std::llround(double(seconds) * 1000);
    PerWorld<Loop>().Frame(seconds);
}

void World::Frames(int count, float seconds) {
    for (int i = 0; i < count; i++) Frame(seconds);
}

void World::Run(float seconds, float frame) { Frames(int(std::lround(seconds / frame)), frame); }

void World::Draws(std::vector<double> next) { m_Devices->Draws.Script.assign(next.begin(), next.end()); }
void World::HoldLoads(std::string_view address) { PerWorld<AssetStore>().HoldBack(address); }
void World::ReleaseLoads(std::string_view address) { PerWorld<AssetStore>().LetGo(address); }
void World::Touch(int id, Vector2 position) { PerWorld<InputState>().Touch(id, position); }
void World::Lift(int id) { PerWorld<InputState>().Lift(id); }
void World::Press(Key key) { PerWorld<InputState>().Press(key); }
void World::Lift(Key key) { PerWorld<InputState>().Lift(key); }
void World::SetTime(std::int64_t utcMilliseconds) { m_Devices->Clock.Utc = utcMilliseconds; }
const std::vector<std::string>& World::Lines() const { return m_Devices->Lines; }
const std::string& World::Folder() const { return m_Devices->Folder.Path(); }

}  // namespace Ashvane::Engine
