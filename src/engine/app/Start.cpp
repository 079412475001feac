#include "engine/app/Start.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <utility>

#include <fmt/format.h>

#include "engine/app/EngineKinds.h"
#include "engine/app/Loop.h"
#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/SceneAsset.h"
#include "engine/assets/SceneLoad.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/data/Read.h"
#include "engine/loop/Clocks.h"
#include "engine/loop/Routines.h"
#include "engine/navigation/DescribeNavigation.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/DescribePhysics.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"
#include "engine/scene/Scene.h"

namespace Ashvane::Engine {

namespace {

struct Project {
    Json File;
    std::string FirstScene, Start;
    bool (*Ready)() = nullptr;
    bool TracesStart = false;
    bool IsSaved = false;  // see SaveWorld
};

constexpr std::array<std::string_view, 5> ProjectKeys{"layers", "physics", "navigation", "firstScene", "start"};

bool IsUnknown(const Json::Member& member) { return std::ranges::count(ProjectKeys, member.Name) == 0; }

void ReadProject(const std::string& folder, Faults& faults) {
    const Json project = AssetFile(folder + "/project.json", "project.json", {}).Tree(faults);
    if (faults) return SetLayers({});
    for (const Json::Member& member : project.Members()) {
        if (IsUnknown(member)) faults.AddUnknown(member.Value, "unknown member", member.Name, ProjectKeys);
    }
    std::vector<std::string> layers;
    Read(project["layers"], layers, faults);
    if (layers.empty()) layers.emplace_back("Default");
    SetLayers(std::move(layers));
    PhysicsSettings physics;
    if (project.Has("physics")) Read(project["physics"], physics, faults);
    Physics::Use(physics);
    NavigationSettings navigation;
    if (project.Has("navigation")) Read(project["navigation"], navigation, faults);
    Navigation::Use(navigation);
    PerWorld<Project>().FirstScene = project["firstScene"].ValueText();
    PerWorld<Project>().Start = project["start"].ValueText();
    PerWorld<Project>().File = project;
}

// Art and generated files have a catalogue in each of their folders.
void AddCataloguesBelow(const std::string& folder, Faults& faults) {
    std::error_code none;
    std::vector<std::filesystem::path> parts;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        if (std::filesystem::exists(entry.path() / "catalogue.json")) parts.push_back(entry.path());
    }
    std::ranges::sort(parts);
    for (const auto& part : parts) {
        PerWorld<AssetStore>().AddCatalogue(Catalogue::Read(part.string(), faults, part.filename().string() + "/"));
    }
}

// Created first and in this order, because a world destroys its systems in reverse order: objects must end before the
// systems that they use.
void MakeGround() {
    PerWorld<Clocks>();
    PerWorld<AssetStore>();
    PerWorld<Routines>();
    PerWorld<Passes>();
    PerWorld<Destruction>();
    PerWorld<Scenes>();
}

}  // namespace

void StartWorld(const std::string& contentFolder, const std::vector<void (*)()>& gameFolders, Faults& faults) {
    MakeGround();
    AddEngineKinds();
    for (void (*const addKinds)() : gameFolders) addKinds();
    if (contentFolder.empty()) return;
    ReadProject(contentFolder, faults);
    PerWorld<AssetStore>().AddCatalogue(Catalogue::Read(contentFolder, faults));
    AddCataloguesBelow(contentFolder, faults);
    AddCataloguesBelow(ASHVANE_BUILT_CONTENT, faults);
}

void AddFaultsOfBuild(Faults& faults) {
    std::error_code none;
    for (const auto& part : std::filesystem::directory_iterator(ASHVANE_BUILT_CONTENT, none)) {
        const std::string file = (part.path() / "faults.json").string();
        if (!std::filesystem::exists(file)) continue;
        const Json texts = AssetFile(file, part.path().filename().string() + "/faults.json", {}).Tree(faults);
        for (const Json& text : texts.Items()) faults.Texts.push_back(text.ValueText());
    }
}

void SaveWorld() {
    if (std::exchange(PerWorld<Project>().IsSaved, true)) return;
    ForEachComponent(&Callbacks::Quit);
    Guard::Run([] { PerWorld<Loop>().Quitting().Raise(); });  // after `OnQuit`, in which components may save data
}

void EndWorld() {
    SaveWorld();
    PerWorld<Scenes>().EndAll();
    PerWorld<Destruction>().RunMarked();
}

void CheckFirstScenes(Faults& faults) {
    AssetStore& store = PerWorld<AssetStore>();
    const Json& file = PerWorld<Project>().File;
    // An unreadable file or a misspelt key was already reported.
    const bool mayLack = file.IsNull() || std::ranges::any_of(file.Members(), &IsUnknown);
    if (!mayLack && !file.Has("firstScene")) faults.Texts.emplace_back("project.json: firstScene is missing");
    const std::vector<std::string> scenes = store.Addresses("scene");
    for (const char* const key : {"firstScene", "start"}) {
        const std::string name = file[key].ValueText();
        if (name.empty()) continue;
        store.Expect(name, file[key].Where());
        if (store.Knows(name) && std::ranges::count(scenes, name) == 0) {
            faults.Add(file[key], fmt::format("\"{}\" is no scene", name));
        }
    }
}

void TellWhenReady(bool (*ready)()) { PerWorld<Project>().Ready = ready; }

void TraceStart(bool on) { PerWorld<Project>().TracesStart = on; }
bool TracesStart() { return PerWorld<Project>().TracesStart; }

namespace {

// Opens the first scene and keeps its objects for the rest of the run, then opens the wanted scene when the game is
// ready.
class Opener : public Component {
public:
    std::string Wanted;

protected:
    void OnWake() override { m_First = LoadScene(PerWorld<Project>().FirstScene); }

    void OnFrame() override {
        if (m_First.Failed()) return PerWorld<Loop>().Fail("The game can't start without its first scene");
        if (!m_First.Done()) return;
        if (Scene* first = m_First.Result()) {
            for (SceneObject* root : first->Roots()) Persist(*root);
        }
        const Project& project = PerWorld<Project>();
        if (!Wanted.empty() && project.Ready != nullptr && !project.Ready()) return;
        if (!Wanted.empty()) LoadScene(Wanted);
        Destroy(Object());
    }

private:
    SceneLoad m_First;
};

bool IsBare(const std::string& scene) {
    AssetStore& store = PerWorld<AssetStore>();
    Asset* const asset = store.Hold(scene);
    const auto* const file = dynamic_cast<SceneAsset*>(asset);
    const bool bare = file != nullptr && file->Bare;
    if (asset != nullptr) store.Release(*asset);
    return bare;
}

}  // namespace

std::optional<std::string> SceneNamed(const std::string& name) {
    if (name.empty()) return name;
    const std::vector<std::string> scenes = PerWorld<AssetStore>().Addresses("scene");
    if (std::ranges::find(scenes, name) != scenes.end()) return name;
    const auto same =
        std::ranges::find(scenes, Utf16::ToLower(name), [](const std::string& scene) { return Utf16::ToLower(scene); });
    if (same != scenes.end()) return *same;
    Faults faults;
    faults.AddUnknown(Json(), fmt::format("There is no scene \"{}\"", name), name,
                      std::vector<std::string_view>(scenes.begin(), scenes.end()));
    Log::Write(LogLevel::Error, faults.Text());
    return std::nullopt;
}

const std::string& ShownFirst() { return PerWorld<Project>().Start; }

void OpenScenes(const std::string& scene) {
    if (!scene.empty() && IsBare(scene)) {
        LoadScene(scene);
        return;
    }
    SceneObject& object = CreateObject("Opener");
    Persist(object);
    object.Add<Opener>().Wanted = scene != PerWorld<Project>().FirstScene ? scene : "";
}

}  // namespace Ashvane::Engine
