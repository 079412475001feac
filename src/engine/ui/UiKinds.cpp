#include "engine/ui/UiKinds.h"

#include "engine/assets/TreeReader.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/ui/DescribeUi.h"
#include "engine/ui/Translation.h"

namespace Ashvane::Engine {

void AddUiKinds() {
    Kinds<Component>::Add<RectTransform>("RectTransform");
    PerWorld<ObjectKeys>().AddTransformKind("rect", "RectTransform");
    Kinds<Component>::Add<Canvas>("Canvas");
    Kinds<Component>::Add<Graphic>("Graphic");
    Kinds<Component>::Add<Image>("Image");
    Kinds<Component>::Add<Text>("Text");
    Kinds<Component>::Add<Selectable>("Selectable");
    Kinds<Component>::Add<Button>("Button");
    Kinds<Component>::Add<Toggle>("Toggle");
    Kinds<Component>::Add<Slider>("Slider");
    Kinds<Component>::Add<Dropdown>("Dropdown");
    Kinds<Component>::Add<ScrollView>("ScrollView");
    Kinds<Component>::Add<ListLayout>("ListLayout");
    Kinds<Asset>::Add<Translation>("translation");
}

}  // namespace Ashvane::Engine
