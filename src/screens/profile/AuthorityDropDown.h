#pragma once

#include <vector>

#include "engine/assets/Fwd.h"
#include "screens/profile/AuthorityDropdownOption.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {

// Chooses one of a hero's authorities. Hidden, it goes back to the one that he uses.
class AuthorityDropDown : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<ClickableGraphic> DropDown;
    Engine::Ref<Engine::Text> TextLabel;
    Engine::Ref<Engine::SceneObject> DropDownArea, OptionTransform;
    Engine::Ref<Engine::Template> OptionItemTemplate;
    Engine::Ref<Engine::SceneObject> FullScreenClickable;  // catches the taps beside the list
    Engine::Listener<> OnAuthorityChanged;
    Engine::Ref<AuthorityDropdownOption> SelectOption;  // none: the hero has no authorities

    void LoadOptions(int roleId);
    void UpdateOptions(int roleId);  // of another hero
    void SetDropdownAreaActive(bool active);

    void OnPointerClick(Engine::Pointer&) override { SetDropdownAreaActive(false); }

protected:
    void OnWake() override;
    void OnDisable() override;

private:
    void OnOptionSelected(AuthorityDropdownOption& option);
    void OpenList() { SetDropdownAreaActive(true); }

    Engine::Ref<AuthorityDropdownOption> m_UsingAuthority;
    std::vector<Engine::Ref<AuthorityDropdownOption>> m_Options;  // those made so far
};

}  // namespace Ashvane
