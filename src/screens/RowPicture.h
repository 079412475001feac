#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Held.h"
#include "engine/base/Listener.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// Loads a picture whose address is in a row of the tables, and keeps it loaded as long as this object lives.
class RowPicture : public Engine::Tracked {
public:
    // Shows the picture in `image` once it is loaded. A later call replaces an earlier one. An empty address leaves the
    // image as it is; a missing picture hides it. `row` is for the log: "GodWish 51101". `loaded` is called in any
    // case, unless a later call has replaced this one.
    void Load(Engine::Image& image, std::string_view address, std::string row, Engine::Listener<> loaded = {});
    void Cancel() { m_Order++; }  // ignores a picture that is still loading

private:
    Engine::Held<Engine::Sprite> m_Picture;
    int m_Order = 0;  // counts the calls
};

}  // namespace Ashvane
