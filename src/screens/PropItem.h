#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// A prop in a list. A tap opens its details.
class PropItem : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Text> TextName;
    Engine::Ref<Engine::Image> ImageIcon;

    void SetProp(int propId);  // the id of a prop's row

    void OnPointerClick(Engine::Pointer&) override;

private:
    int m_PropID = 0;
};

}  // namespace Ashvane
