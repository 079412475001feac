#include "levels/BIUtility.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "engine/data/Json.h"

namespace Ashvane {

std::string BIUtility::GetPlayerGodWishes() {
    Engine::Json wishes = Engine::Json::Array({});
    if (const PlayerActor* const hero = Hero()) {
        for (const auto& wish : hero->GodWish().GetOwned()) {
            wishes.Add(Engine::Json::Object({{"ID", Engine::Json(wish->ID)}, {"Level", Engine::Json(wish->Level())}}));
        }
    }
    return wishes.Text();
}

}  // namespace Ashvane
