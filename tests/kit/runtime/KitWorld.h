/*
 * Gives the kit's tests a world whose resources come from the shipped content or from settings
 * passed as text, with helpers to change the scene and search the log.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/app/World.h"
#include "engine/base/Error.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// A world with the kit's shipped settings, or with given ones.
class KitWorld : public Engine::World {
public:
    KitWorld() { Engine::Files::SetFolder(Engine::Files::Folder::Resources, ASHVANE_CONTENT "/resources"); }
    explicit KitWorld(const std::string& settings) {
        // Resources are read from this world's own folder, so the file written next takes the
        // place of the shipped settings. A failed write throws, so no test runs without them.
        Engine::Files::SetFolder(Engine::Files::Folder::Resources, Folder());
        const auto written = Engine::Files::Write(Folder() + "/Settings/ConfigurationController.json", settings);
        if (!written.Good) throw Engine::Error(written.Text);
    }

    void ChangeScene() {  // changes to an empty scene
        Engine::PerWorld<Engine::Scenes>().Change(std::make_unique<Engine::Scene>("Next"));
    }
    bool Logged(std::string_view part) const {
        return std::ranges::any_of(Lines(), [&](const std::string& line) { return line.find(part) != line.npos; });
    }
};

}  // namespace Halvexkit
