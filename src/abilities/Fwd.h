#pragma once

namespace Ashvane {

class AbilityCatalogue;
class IAbilityBehaviour;

}  // namespace Ashvane
