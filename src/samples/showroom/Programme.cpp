/*
 * Connects the panel's controls with the `Visitor`. A choice in the dropdown goes to
 * `Visitor::Choose`, whose `Changed` event comes back to `List` and replaces the state buttons.
 * The health slider acts only on the display.
 */
#include "samples/showroom/Programme.h"

#include <cmath>
#include <utility>

#include <fmt/format.h>

#include "engine/animation/StateMachine.h"
#include "engine/base/Text.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Ashvane {

using namespace Engine;

void Programme::OnStart() {
    Pattern->SetActive(false);
    for (const auto& figure : Shown->Figures) Choice->Options.push_back(figure->Name);
    // Options stand in the order of `Figures`, so the dropdown's value is the index that `Choose`
    // expects.
    Choice->SetValueQuietly(0);
    Choice->Changed.Add(Bind<&Visitor::Choose>(*Shown));
    Shown->Changed.Add(Bind<&Programme::List>(*this));
    Health->SetValue(1);
    Health->Changed.Add(Bind<&Programme::ShowHealth>(*this));
    List();
}

void Programme::List() {
    // `std::exchange` empties `m_Buttons` first, so the new buttons go into a fresh list.
    for (const auto& button : std::exchange(m_Buttons, {})) Destroy(*button);
    const Animator* const figure = Shown->Figure();
    for (const MachineLayer& layer : figure->Machine->Layers) {
        for (const MachineState& state : layer.States) {
            if (state.Empty()) continue;
            SceneObject& button = Clone(*Pattern, Pattern->GetTransform().Parent());
            button.SetActive(true);
            button.Below<Text>().front()->Content = state.Name;
            // The closure copies the state's name, since it runs long after this loop.
            button.Get<Button>()->Clicked.Add(
                BindClosure(*Shown, [visitor = Shown, name = state.Name] { visitor->Perform(name); }));
            m_Buttons.emplace_back(&button);
        }
    }
}

void Programme::ShowHealth(float value) {
    const float lost = std::round((m_Health - value) * 100);
    HeadBar->Fill = value;
    // `m_Health` stays as it is here, so small moves add up: 1 to 0.997 shows nothing, but 0.994
    // then counts as 1 lost.
    if (lost == 0) return;
    m_Health = value;
    // A loss has no sign: 1 to 0.75 shows "25", and back to 1 shows "+25".
    Number->Below<Text>(true).front()->Content = fmt::format("{}{}", lost < 0 ? "+" : "", std::abs(lost));
    Number->Get<Animator>()->Play(NameHash(lost < 0 ? "PlayerCure" : "PlayerLDamage"), 0, 0);
}

}  // namespace Ashvane
