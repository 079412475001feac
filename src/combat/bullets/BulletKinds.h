#pragma once

namespace Ashvane {

void AddBulletKinds();  // what bullets and volleys are authored of

}  // namespace Ashvane
