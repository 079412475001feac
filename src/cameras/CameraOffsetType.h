#pragma once

namespace Ashvane {

// Along which line the view is pushed, seen from above; `Distance` is always along +z.
enum class CameraOffsetType { NorthToSouth, EastToWest, NorthwestToSoutheast, NortheastToSouthwest, Distance };

}  // namespace Ashvane
