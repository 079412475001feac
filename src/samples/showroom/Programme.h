#pragma once

#include "engine/base/Ref.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "samples/showroom/Visitor.h"

namespace Ashvane {

// The show room's panel: a list of figures, a button for each state of the shown figure, and its health.
class Programme : public Engine::Component {
public:
    Engine::Ref<Visitor> Shown;
    Engine::Ref<Engine::Dropdown> Choice;
    Engine::Ref<Engine::SceneObject> Pattern;  // template of the buttons; they are copies next to it
    Engine::Ref<Engine::Slider> Health;
    Engine::Ref<Engine::Image> HeadBar;       // health bar above the figure
    Engine::Ref<Engine::SceneObject> Number;  // its animator plays a state when the health changes

protected:
    void OnStart() override;

private:
    void List();  // makes new buttons for the figure's states
    void ShowHealth(float value);

    std::vector<Engine::Ref<Engine::SceneObject>> m_Buttons;
    float m_Health = 1;
};

}  // namespace Ashvane
