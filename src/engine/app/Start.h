#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// What a world needs before its first frame: the engine's and the game's kinds, the project file and the catalogue of a
// content folder. Faults are for the caller to show.
// What the build has made of it (rooms, packed tables) joins it.
void StartWorld(const std::string& contentFolder, const std::vector<void (*)()>& gameFolders, Faults& faults);

// Tells every component that the app quits, then ends all objects while everything that they may ask for still stands.
void EndWorld();

// Opens the first scene, waits until the game says that it is ready, then opens `scene`; one that is marked as bare
// opens alone. Without a scene the game goes its own way.
void OpenScenes(const std::string& scene);
// A scene of the catalogue, however its name is capitalised; "" stays "". None, which is logged, when there isn't one.
std::optional<std::string> SceneNamed(const std::string& name);
void CheckFirstScenes(Faults& faults);  // those that the project file names
const std::string& ShownFirst();        // the scene that a window opens with when none is asked for; may be empty
void TellWhenReady(bool (*ready)());    // the game's answer; at once without one

// Whether the log tells how long each part of the game takes to start.
void TraceStart(bool on);
bool TracesStart();

}  // namespace Ashvane::Engine
