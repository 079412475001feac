/*
 * Holds the hero that an icon stands for and passes a tap on together with the icon itself, so
 * that one handler can serve the whole list. The icon does not select itself: its owner calls
 * `Select` and `Unselect`.
 */
#pragma once

#include <memory>

#include "data/GameplayDataVisitor.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// The portrait of a hero in the profile's list.
class RoleProfileIcon : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageSelect, ImageRole;
    // An event keeps each handler that is added, so an owner that reuses icons must add its own
    // only once.
    Engine::Event<RoleProfileIcon&> OnClick;
    std::shared_ptr<RoleInformation> Role;  // none before `SetRole`

    void SetRole(std::shared_ptr<RoleInformation> role);
    void SetHeadPortrait();
    void Select();
    void Unselect();

    void OnPointerClick(Engine::Pointer&) override { OnClick.Raise(*this); }

private:
    RowPicture m_Head;
};

}  // namespace Ashvane
