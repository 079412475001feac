#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

namespace Ashvane::Engine {

// A choice of one of several options. A click opens the list, the next touch closes it.
class Dropdown : public Selectable {
public:
    std::vector<std::string> Options;
    Ref<Text> Caption;      // shows the chosen option
    Ref<SceneObject> List;  // active while the list is open
    // Copied for each option, as its sibling; needs a Button, and a Text for the option's name.
    Ref<SceneObject> Pattern;

    int Value() const { return m_Value; }  // index of the chosen option, -1: none
    void SetValue(int value);
    void SetValueQuietly(int value);  // doesn't raise Changed
    Event<int> Changed;

protected:
    void OnWake() override;
    void Act(PointerChange change, Pointer& pointer) override;

private:
    DESCRIBED(Dropdown);
    void Open();
    void Close();
    void CloseBeside(SceneObject* touched);

    int m_Value = -1;
    std::vector<Ref<SceneObject>> m_Entries;
};

}  // namespace Ashvane::Engine
