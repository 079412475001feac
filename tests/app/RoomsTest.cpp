#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/app/World.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/SceneLoad.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Objects.h"

using namespace Ashvane;
using namespace Ashvane::Engine;

namespace {

std::vector<Vector3> PlacesBelow(std::string_view group) {
    std::vector<Vector3> places;
    const SceneObject* const parent = FindRoot("@Gameplay")->Child(group);
    for (int i = 0; parent != nullptr && i < parent->GetTransform().ChildCount(); i++) {
        places.push_back(parent->GetTransform().ChildAt(i).Position());
    }
    return places;
}

TEST(Rooms, LetEveryBodyWalkFromEachWayInToEachSpawnPoint) {
    World now("content", GameFolders());
    Ashvane::SystemController::ArchiveSystem->SetNowArchive({});
    int rooms = 0;
    for (const std::string& address : PerWorld<AssetStore>().Addresses()) {
        if (!address.starts_with("Room_")) continue;
        SCOPED_TRACE(address);
        const SceneLoad load = LoadScene(address);
        for (int frame = 0; frame < 10 && !load.Done(); frame++) now.Frame();
        ASSERT_TRUE(load.Done());
        rooms++;
        const std::vector<Vector3> ways = PlacesBelow("@StartPoint"), spawns = PlacesBelow("@MonsterGen");
        EXPECT_FALSE(ways.empty());
        for (int type = 0; type < Navigation::AgentTypeCount(); type++) {
            for (const Vector3 from : ways) {
                for (const Vector3 to : spawns) {
                    EXPECT_TRUE(Navigation::Path(from, to, {type}))
                        << Navigation::AgentTypeName(type) << " from " << from.x << ", " << from.z << " to " << to.x
                        << ", " << to.z;
                }
            }
        }
    }
    EXPECT_GT(rooms, 15);
}

}  // namespace
