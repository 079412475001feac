// list_exports RESOURCES: finds the folders below "Assets/Export" of the working directory, and writes the bundles and
// atlases made from them into the settings in RESOURCES.
#include <iostream>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/AssetConfigPrototype.h"
#include "kit/assets/settings/AtlasConfigController.h"

using namespace Halvexkit;
using namespace Halvexkit::Asset;

namespace {

void Save(const std::string& path, const std::string& text) {
    const auto saved =
        Engine::Files::Write(Engine::Files::Path(Engine::Files::Folder::Resources, path + ".json"), text);
    if (!saved.Good) throw Engine::Error(saved.Text);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const Engine::WorldState state;
        if (count != 2) throw Engine::Error("list_exports RESOURCES");
        Engine::Files::SetFolder(Engine::Files::Folder::Resources, arguments[1]);
        AssetConfigController bundles = AssetConfigController::Instance();
        const AssetConfigPrototype& prototype = AssetConfigPrototype::Instance();
        bundles.Groups.resize(prototype.Groups.size());  // the prototype may have other groups by now
        prototype.Modify(bundles, true);
        Save(AssetConfigController::AssetConfigPath, bundles.Text());
        AtlasConfigController atlases;
        atlases.ParseAtlasPath("Assets");
        Save(AtlasConfigController::AtlasConfigPath, atlases.Text());
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
