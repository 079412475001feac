#include "engine/ui/Dropdown.h"

#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerEvents.h"

namespace Ashvane::Engine {

void Dropdown::OnWake() {
    if (Pattern) Pattern->SetActive(false);
    if (List) List->SetActive(false);
    SetValueQuietly(m_Value);
}

void Dropdown::SetValue(int value) {
    const int before = m_Value;
    SetValueQuietly(value);
    if (m_Value != before) Changed.Raise(m_Value);
}

void Dropdown::SetValueQuietly(int value) {
    m_Value = Clamp(value, -1, int(Options.size()) - 1);
    if (Caption) Caption->Content = m_Value < 0 ? "" : Options[std::size_t(m_Value)];
}

void Dropdown::Act(PointerChange change, Pointer&) {
    if (change != PointerChange::Click || !List) return;
    List->Active() ? Close() : Open();
}

void Dropdown::Open() {
    for (int i = 0; Pattern && i < int(Options.size()); i++) {
        SceneObject& entry = Clone(*Pattern, Pattern->GetTransform().Parent());
        m_Entries.emplace_back(&entry);
        entry.SetActive(true);
        if (Text* const name = entry.Below<Text>(true).front()) name->Content = Options[std::size_t(i)];
        const auto choose = [this, i] {
            Close();
            SetValue(i);
        };
        for (Button* button : entry.Below<Button>(true)) button->Clicked.Add(BindClosure(*this, choose));
    }
    List->SetActive(true);
    PerWorld<PointerEvents>().Touched.Add(Bind<&Dropdown::CloseBeside>(*this));
}

void Dropdown::Close() {
    PerWorld<PointerEvents>().Touched.Remove(Bind<&Dropdown::CloseBeside>(*this));
    for (const Ref<SceneObject>& entry : std::exchange(m_Entries, {})) {
        if (entry) Destroy(*entry);
    }
    if (List) List->SetActive(false);
}

void Dropdown::CloseBeside(SceneObject* touched) {
    for (; touched != nullptr; touched = touched->Parent()) {
        if (touched == &Object() || touched == List.Get()) return;
    }
    Close();
}

}  // namespace Ashvane::Engine
