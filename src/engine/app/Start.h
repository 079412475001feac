#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// Sets up a world before its first frame: adds the kinds of the engine and the game, reads the project file and the
// catalogues of the content folder and of the files that the build generated (rooms, packed tables). The caller must
// show the faults.
void StartWorld(const std::string& contentFolder, const std::vector<void (*)()>& gameFolders, Faults& faults);

// Adds mistakes that the build found in the content. The build itself doesn't stop for them.
void AddFaultsOfBuild(Faults& faults);

void SaveWorld();  // calls OnQuit on all components, in which they save; only the first call does something
void EndWorld();   // calls SaveWorld, then destroys all objects while the systems that they use still exist

// Opens the project's first scene, waits until the game is ready (TellWhenReady), then opens `scene`. A scene marked as
// bare opens alone. With "" only the first scene is opened.
void OpenScenes(const std::string& scene);
// Finds a scene of the catalogue, ignoring case; "" stays "". None when there is no such scene, which is logged.
std::optional<std::string> SceneNamed(const std::string& name);
void CheckFirstScenes(Faults& faults);  // checks the scenes that the project file names
const std::string& ShownFirst();        // the scene that the window starts with by default; may be ""
// Sets the function that says when the game is ready; without one it is ready at once.
void TellWhenReady(bool (*ready)());

// Whether the start time of each part of the game is logged.
void TraceStart(bool on);
bool TracesStart();

}  // namespace Ashvane::Engine
