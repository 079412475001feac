#pragma once

namespace Ashvane {

void AddDeliveryKinds();  // registers the kinds of this folder that content can use

}  // namespace Ashvane
