#pragma once

namespace Ashvane {

// The axis along which the view is pushed, seen from above. `Distance` is the world's +z axis, whatever the rotation.
enum class CameraOffsetType { NorthToSouth, EastToWest, NorthwestToSoutheast, NortheastToSouthwest, Distance };

}  // namespace Ashvane
