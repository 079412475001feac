#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Held.h"
#include "engine/base/Listener.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A picture that a table's row names. It comes once it is loaded, and is held as long as this lives.
class RowPicture : public Engine::Tracked {
public:
    // The latest call counts. Without an address the image stays as it is; where there is no such picture it isn't
    // drawn. `row` says in the log who asked: "GodWish 51101". `loaded` comes in any case, unless a later call has
    // taken this one's place.
    void Load(Engine::Image& image, std::string_view address, std::string row, Engine::Listener<> loaded = {});
    void Cancel() { m_Order++; }  // what hasn't come yet isn't wanted any more

private:
    Engine::Held<Engine::Sprite> m_Picture;
    int m_Order = 0;  // counts what was asked for
};

}  // namespace Ashvane
