#pragma once

#include "engine/base/Ref.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "samples/showroom/Visitor.h"

namespace Ashvane {

// The show room's panel: which figure is shown, a button for everything that it can play, and its health.
class Programme : public Engine::Component {
public:
    Engine::Ref<Visitor> Shown;
    Engine::Ref<Engine::Dropdown> Choice;
    Engine::Ref<Engine::SceneObject> Pattern;  // of a button; copied beside itself
    Engine::Ref<Engine::Slider> Health;
    Engine::Ref<Engine::Image> HeadBar;       // shows the health above the figure
    Engine::Ref<Engine::SceneObject> Number;  // plays a state of its animator when the health falls

protected:
    void OnStart() override;

private:
    void List();  // the figure's states anew
    void ShowHealth(float value);

    std::vector<Engine::Ref<Engine::SceneObject>> m_Buttons;
    float m_Health = 1;
};

}  // namespace Ashvane
