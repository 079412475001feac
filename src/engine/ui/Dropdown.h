#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

namespace Ashvane::Engine {

// One of several options. A click opens the list of them, the next touch closes it.
class Dropdown : public Selectable {
public:
    std::vector<std::string> Options;
    Ref<Text> Caption;         // shows the chosen one
    Ref<SceneObject> List;     // active while it is open
    Ref<SceneObject> Pattern;  // copied for each option, beside itself; has a Button, and a Text for the option's name

    int Value() const { return m_Value; }  // -1: none
    void SetValue(int value);
    void SetValueQuietly(int value);  // without Changed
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
