#pragma once

namespace Ashvane {

class BISystem;
class HalvexSDKSystem;

}  // namespace Ashvane
