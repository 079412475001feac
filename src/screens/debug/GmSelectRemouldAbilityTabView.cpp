/*
 * Fills a dropdown with wishes and gives the hero the one that is picked. Whenever the tab is
 * shown, the wishes on offer are fetched again and turned into options. The position of an option
 * is also the position of its wish in `m_AvailableAbilities`, so the list and the options must
 * change together.
 */
#include <vector>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Dropdown.h"
#include "screens/debug/GmTabViewBase.h"

namespace Ashvane {

// Gives the hero wishes that a remould hammer can offer.
class GmSelectRemouldAbilityTabView : public GmTabViewBase {
public:
    Engine::Ref<Engine::Dropdown> AbilityDropDown;

protected:
    void InitData() override {
        AbilityDropDown->Changed.Add(Engine::Bind<&GmSelectRemouldAbilityTabView::OnAbilitySelect>(*this));
    }

    void OnShow() override {
        // Without an offer the list is empty, and so is the dropdown.
        m_AvailableAbilities = SystemController::DataTableSystem->GetAvailableRemouldAbility().value_or(Wishes());
        ShowOptions();
    }

private:
    using Wishes = std::vector<const Tables::GodWish*>;

    void ShowOptions() {
        AbilityDropDown->Options.clear();
        for (const Tables::GodWish* const wish : m_AvailableAbilities) {
            AbilityDropDown->Options.emplace_back(wish->Name);
        }
        AbilityDropDown->SetValueQuietly(-1);  // no option is selected, so that a tap on any one is a change
    }

    void OnAbilitySelect(int index) {
        PlayerActor* const hero = Hero();
        if (hero == nullptr || index < 0) return;
        hero->GodWish().Acquire(*m_AvailableAbilities[std::size_t(index)], 1, 1);
        // Erasing moves the later wishes down by one, so the options are rebuilt at once. After
        // option 1 of A, B and C is taken, option 1 means C.
        m_AvailableAbilities.erase(m_AvailableAbilities.begin() + index);
        ShowOptions();
    }

    Wishes m_AvailableAbilities;  // in the order of the options
};

DESCRIBE(GmSelectRemouldAbilityTabView, (), AbilityDropDown);

CONTENT_KIND(Engine::Component, GmSelectRemouldAbilityTabView);

}  // namespace Ashvane
