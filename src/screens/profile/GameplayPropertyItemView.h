#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// Shows a value with its name.
class GameplayPropertyItemView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> ImageIcon;
    Engine::Ref<Engine::Text> TextName, TextValue;

    void SetData(std::string name, std::string value);
};

}  // namespace Ashvane
