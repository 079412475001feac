/*
 * Shows a debug tab with a list of gods, a list of the chosen god's wishes, and a button for each
 * wish that the hero owns. Choosing a god refills the second list; choosing a wish there tries to
 * give it to the hero at once, writes the result to `Answer` and updates the buttons. The indices
 * of the lists lead into `m_Gods` and `m_GodWishes`, so options and vectors must be filled in the
 * same order.
 */
#include <string>
#include <vector>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "data/LocalizationSystem.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/data/Enums.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Dropdown.h"
#include "levels/run/GameDataHandleSystem.h"
#include "screens/EntryAt.h"
#include "screens/debug/GmTabViewBase.h"
#include "screens/debug/GmViewAndDepriveBtn.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// Gives the hero wishes, and removes them.
class GmSelectGodWishTabView : public GmTabViewBase {
public:
    Engine::Ref<Engine::Dropdown> GodDropDown, GodWishDropDown;
    Engine::Ref<GmViewAndDepriveBtn> OwnedAbilityButton;  // copied for each of the hero's wishes
    Engine::Ref<Engine::Transform> OwnedAbilitiesTrans;
    Engine::Ref<Engine::Text> Answer;  // what became of the last choice: tips appear only when the panel is closed

protected:
    void InitData() override;
    void OnShow() override { UpdateOwnedText(); }

private:
    void OnGodSelect(int index);
    void OnGodWishSelect(int index);
    void UpdateOwnedText();

    std::vector<Tables::GodType> m_Gods;  // in the order of the options
    std::vector<const Tables::GodWish*> m_GodWishes;
    std::vector<Engine::Ref<GmViewAndDepriveBtn>> m_OwnedAbilityButtons;  // reused; see `EntryAt`
};

DESCRIBE(GmSelectGodWishTabView, (), GodDropDown, GodWishDropDown, OwnedAbilityButton, OwnedAbilitiesTrans, Answer);

CONTENT_KIND(Engine::Component, GmSelectGodWishTabView);

namespace {

// None without a hero, so callers must check it. It is asked anew each time, as the hero can
// change.
GodWishDirector* Wishes() {
    PlayerActor* const hero = Hero();
    return hero != nullptr ? &hero->GodWish() : nullptr;
}

}  // namespace

void GmSelectGodWishTabView::InitData() {
    // This button is just the pattern for the copies and stays hidden itself.
    OwnedAbilityButton->Object().SetActive(false);
    for (const auto& [god, wishes] : SystemController::GameDataHandleSystem->GodWish.GodWishesDic()) {
        m_Gods.push_back(god);
        GodDropDown->Options.push_back(Engine::EnumName(god));
    }
    GodDropDown->Changed.Add(Engine::Bind<&GmSelectGodWishTabView::OnGodSelect>(*this));
    GodWishDropDown->Changed.Add(Engine::Bind<&GmSelectGodWishTabView::OnGodWishSelect>(*this));
    // A quiet change doesn't call the listener, so `OnGodSelect` is called by hand to fill the
    // list of wishes.
    GodDropDown->SetValueQuietly(0);
    OnGodSelect(GodDropDown->Value());
}

void GmSelectGodWishTabView::OnGodSelect(int index) {
    if (index < 0) return;
    m_GodWishes = SystemController::GameDataHandleSystem->GodWish.GodWishesDic().at(m_Gods[std::size_t(index)]);
    // The first option stands for no wish, so option 3 is `m_GodWishes[2]`.
    GodWishDropDown->Options = {""};
    for (const Tables::GodWish* const wish : m_GodWishes) GodWishDropDown->Options.emplace_back(wish->Name);
    GodWishDropDown->SetValueQuietly(-1);
}

void GmSelectGodWishTabView::OnGodWishSelect(int index) {
    GodWishDirector* const wishes = Wishes();
    if (index < 1 || wishes == nullptr) return;
    const Tables::GodWish& wish = *m_GodWishes[std::size_t(index) - 1];
    using Tables::TextId;
    // `Acquire` runs only for a wish that isn't owned yet, and its result decides between added
    // and refused.
    const TextId result = wishes->AlreadyOwned(wish.ID) ? TextId::WishIsOwned
                          : wishes->Acquire(wish, 1, 1) ? TextId::WishAdded
                                                        : TextId::WishRefused;
    Answer->Content = Localized(result, wish.Name);
    SystemController::ViewSystem->ShowMessageTip(Answer->Content);
    UpdateOwnedText();
    // Back to the first option, so that choosing the same wish again counts as a change.
    GodWishDropDown->SetValueQuietly(0);
}

void GmSelectGodWishTabView::UpdateOwnedText() {
    // All are hidden first and then reused in order: with five buttons and three wishes, the last
    // two stay hidden. Without a hero none is shown.
    for (const auto& button : m_OwnedAbilityButtons) button->Object().SetActive(false);
    if (Wishes() == nullptr) return;
    std::size_t count = 0;
    for (const auto& wish : Wishes()->GetOwned()) {
        EntryAt(m_OwnedAbilityButtons, count++, OwnedAbilityButton->Object(), *OwnedAbilitiesTrans)
            .SetGodWish(wish->Configuration().ID);
    }
}

}  // namespace Ashvane
