/*
 * Registers the navigation components by name, and a reader for the object key "area" that adds a
 * NavArea.
 */
#include "engine/navigation/NavigationKinds.h"

#include "engine/assets/TreeReader.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/navigation/DescribeNavigation.h"
#include "engine/navigation/NavigationWorld.h"

namespace Ashvane::Engine {

namespace {

void ReadArea(const Json& value, SceneObject& object, Faults& faults) {
    // The names come from the settings in use, so those must be set before objects are read.
    const auto& areas = PerWorld<NavigationWorld>().Settings().Areas;
    const std::string name = value.ValueText();
    if (std::ranges::find(areas, name) == areas.end()) {
        // Reports the known names too. The component is added all the same, and AreaOf handles a
        // name it can't find.
        faults.AddUnknown(value, "no navigation area has this name", name,
                          std::vector<std::string_view>(areas.begin(), areas.end()));
    }
    object.Add<NavArea>().Area = name;
}

}  // namespace

void AddNavigationKinds() {
    Kinds<Component>::Add<NavAgent>("NavAgent");
    Kinds<Component>::Add<NavArea>("NavArea");
    PerWorld<ObjectKeys>().Add("area", ReadArea);
}

}  // namespace Ashvane::Engine
