#pragma once

#include <vector>

#include "engine/assets/Fwd.h"
#include "screens/profile/AuthorityDropdownOption.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {

// The choice of one of a hero's authorities. When it is hidden, it returns to the one in use.
class AuthorityDropDown : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<ClickableGraphic> DropDown;
    Engine::Ref<Engine::Text> TextLabel;
    Engine::Ref<Engine::SceneObject> DropDownArea, OptionTransform;
    Engine::Ref<Engine::Template> OptionItemTemplate;
    Engine::Ref<Engine::SceneObject> FullScreenClickable;  // receives taps beside the list
    Engine::Listener<> OnAuthorityChanged;
    Engine::Ref<AuthorityDropdownOption> SelectOption;  // none when the hero has no authorities

    void LoadOptions(int roleId);
    void UpdateOptions(int roleId);  // lists the authorities of another hero
    void SetDropdownAreaActive(bool active);

    void OnPointerClick(Engine::Pointer&) override { SetDropdownAreaActive(false); }

protected:
    void OnWake() override;
    void OnDisable() override;

private:
    void OnOptionSelected(AuthorityDropdownOption& option);
    void OpenList() { SetDropdownAreaActive(true); }

    Engine::Ref<AuthorityDropdownOption> m_UsingAuthority;
    std::vector<Engine::Ref<AuthorityDropdownOption>> m_Options;  // reused; see `EntryAt`
};

}  // namespace Ashvane
