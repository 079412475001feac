#pragma once

#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

class RoomDataHandler : public BaseDataHandler {};  // nothing is kept of single rooms

}  // namespace Ashvane
