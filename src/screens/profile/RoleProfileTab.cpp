/*
 * Switches a tab between its two looks: `ImageSign` is active exactly when the two selection
 * images are not, so one flag sets all three.
 */
#include "screens/profile/RoleProfileTab.h"

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::RoleProfileTab, (), ImageSign, ImageSelectSign, ImageSelectBg, TextName);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RoleProfileTab);

void RoleProfileTab::Show(bool selected) {
    ImageSign->Object().SetActive(!selected);
    ImageSelectSign->Object().SetActive(selected);
    ImageSelectBg->Object().SetActive(selected);
}

}  // namespace Ashvane
