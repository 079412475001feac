/*
 * Picks an icon by the type of a prop, not by its id, so props of the same type share one picture.
 */
#include "screens/PropIcon.h"

#include <fmt/format.h>

#include "data/DataTableSystem.h"
#include "engine/ui/Image.h"
#include "screens/RowPicture.h"

namespace Ashvane {

namespace {

std::string_view AddressOf(Tables::PropType type) {
    switch (type) {
        case Tables::PropType::BuildingMaterials:
            return "BuildingMaterialIcon";
        case Tables::PropType::IntensifyGuava:
            return "GuavaIcon";
        case Tables::PropType::RemouldHammer:
            return "HammerIcon";
        case Tables::PropType::BloodCrystal:
            return "BloodCrystalIcon";
        // Has no icon of its own and ends in the same result as an unknown type.
        case Tables::PropType::BlasphemyFlagstone:
            break;
    }
    return "";
}

}  // namespace

void ShowPropIcon(RowPicture& picture, Engine::Image& image, int propId) {
    const Tables::Prop* const prop = Table().PropByID.Find(propId);
    const std::string_view address = prop != nullptr ? AddressOf(prop->Type) : "";
    // Hidden before the load, so the picture of an earlier prop isn't seen meanwhile.
    image.SetEnabled(false);
    picture.Load(image, address, fmt::format("Prop {}", propId));
}

}  // namespace Ashvane
