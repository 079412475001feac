/*
 * Shows a debug tab with a list of monster ids, a switch for elites and a button that creates the
 * chosen monster near the hero. `InitData` fills the list from the monster table, and
 * `SpawnMonster` uses the chosen index to find the row again.
 */
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/helpers/MathematicUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "screens/debug/GmTabViewBase.h"

namespace Ashvane {

// Creates a monster beside the hero.
class GmSelectMonsterTabView : public GmTabViewBase {
public:
    Engine::Ref<Engine::Dropdown> MonsterDropDown;
    Engine::Ref<Engine::Button> MonsterGenButton;
    Engine::Ref<Engine::Toggle> EliteToggle;

protected:
    void InitData() override {
        // The options must keep the order of the table, as `SpawnMonster` takes the index for a
        // row.
        for (const Tables::Monster& monster : Monsters()) {
            MonsterDropDown->Options.push_back(Engine::Format("{0}", monster.ID));
        }
        MonsterDropDown->SetValueQuietly(0);
        MonsterGenButton->Clicked.Add(Engine::Bind<&GmSelectMonsterTabView::SpawnMonster>(*this));
    }

private:
    static const std::vector<Tables::Monster>& Monsters() { return Table().Monster; }

    void SpawnMonster() {
        constexpr float Radius = 1.8f, Step = 10;  // metres, degrees
        const PlayerActor* const hero = Hero();
        const int chosen = MonsterDropDown->Value();
        // A negative index means that no option is chosen, and it must not reach the table.
        if (hero == nullptr || chosen < 0) return;
        // A random multiple of ten degrees: a draw of 9 gives 90. The monster appears 1.8 metres
        // from the hero at that angle.
        const float angle = Step * float(Engine::Random::Int(0, 36));
        const Engine::Vector3 place = MathematicUtility::CirclePointOfTargetRadius(hero->Position(), angle, Radius);
        SystemController::MonsterSpawnSystem->SpawnMonster(Monsters()[std::size_t(chosen)].ID, place, {}, false,
                                                           EliteToggle->On());
    }
};

DESCRIBE(GmSelectMonsterTabView, (), MonsterDropDown, MonsterGenButton, EliteToggle);

CONTENT_KIND(Engine::Component, GmSelectMonsterTabView);

}  // namespace Ashvane
