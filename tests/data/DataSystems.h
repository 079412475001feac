#pragma once

#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "support/GameWorld.h"

namespace Ashvane {

inline void AddDataSystems() {  // call it after `AddCoreSystems`
    SystemController::Add<DataTableSystem, HotfixSystem>();
    SystemController::Add<ArchiveSystem, HotfixSystem, TaskSystem>();
    SystemController::Add<LocalizationSystem, HotfixSystem, DataTableSystem>();
}

// A world for tests of tables, texts and saves.
class DataWorld : public GameWorld {
public:
    explicit DataWorld(std::string contentFolder = {})
        : GameWorld(std::move(contentFolder), {AddCoreKinds, AddCoreSystems, AddDataSystems}) {}
};

}  // namespace Ashvane
