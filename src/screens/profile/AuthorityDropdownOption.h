#pragma once

#include "data/GameplayDataVisitor.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// One entry of `AuthorityDropDown`.
class AuthorityDropdownOption : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Text> TextLabel;
    Engine::Ref<Engine::SceneObject> CheckMark;  // shown for the selected entry
    Engine::Ref<Engine::SceneObject> UsingMark;  // shown for the authority in use
    Engine::Listener<AuthorityDropdownOption&> OnSelect;
    AuthorityInfo Authority;

    void SetAuthority(const AuthorityInfo& authority);
    void SetCheckStatus(bool isChecked) { CheckMark->SetActive(isChecked); }

    void OnPointerClick(Engine::Pointer&) override { OnSelect(*this); }
};

}  // namespace Ashvane
