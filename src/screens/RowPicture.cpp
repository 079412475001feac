/*
 * Loads a sprite into an image and lets only the latest request take effect. Each request
 * remembers the counter's value; if a first load has 1 and a second raises the counter to 2, the
 * first finds the mismatch on arrival and returns.
 */
#include "screens/RowPicture.h"

#include <fmt/format.h>

#include "core/assets/AddressableUtility.h"
#include "engine/base/Log.h"
#include "engine/ui/Image.h"

namespace Ashvane {

void RowPicture::Load(Engine::Image& image, std::string_view address, std::string row, Engine::Listener<> loaded) {
    Cancel();
    if (address.empty()) return loaded();
    const auto arrived = [this, order = m_Order, target = Engine::Ref(&image), row = std::move(row),
                          name = std::string(address), loaded](Engine::Sprite* sprite) {
        const Engine::Held<Engine::Sprite> picture(sprite);
        if (order != m_Order || !target) return;
        if (sprite == nullptr) {
            Engine::Log::Write(Engine::LogLevel::Warning, fmt::format("{}: there is no picture \"{}\"", row, name));
        }
        target->Picture = sprite;
        target->SetEnabled(sprite != nullptr);
        // Replaced only after the image has its new sprite, so the old one stays held while it is
        // still shown.
        m_Picture = picture;
        loaded();
    };
    AddressableUtility::LoadObject<Engine::Sprite>(address, Engine::BindClosure(*this, arrived));
}

}  // namespace Ashvane
