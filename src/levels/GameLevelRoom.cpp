#include "levels/GameLevelRoom.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace Ashvane {

void GameLevelRoom::InitData(const Tables::LevelRoom& room, Tables::EntranceDir entranceDir) {
    LevelData = &room;
    const Engine::SceneObject* const place = Object().Child("@StartPoint");
    if (place == nullptr || entranceDir == Tables::EntranceDir::None) return;
    const std::vector<RoomStartPoint*> points = place->Below<RoomStartPoint>();
    const auto found = std::ranges::find(points, entranceDir, &RoomStartPoint::direction);
    if (found != points.end()) StartPoint = *found;
    if (points.size() == 1) StartPoint = points.front();
}

void GameLevelRoom::OnPlayerLoadIntoRoom() {
    if (StartPoint) StartPoint->OnPlayerGetIn();
}

}  // namespace Ashvane
