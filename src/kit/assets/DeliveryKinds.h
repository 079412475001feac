#pragma once

namespace Ashvane {

void AddDeliveryKinds();  // what content may hold of this folder

}  // namespace Ashvane
