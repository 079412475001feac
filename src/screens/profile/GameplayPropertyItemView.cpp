/*
 * Puts a name and a value into two labels. The strings are taken by value and moved on, so a
 * caller's temporary needs no copy. The icon isn't touched.
 */
#include "screens/profile/GameplayPropertyItemView.h"

#include <utility>

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::GameplayPropertyItemView, (), ImageIcon, TextName, TextValue);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GameplayPropertyItemView);

void GameplayPropertyItemView::SetData(std::string name, std::string value) {
    TextName->Content = std::move(name);
    TextValue->Content = std::move(value);
}

}  // namespace Ashvane
