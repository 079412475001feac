#pragma once

#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

class RoomDataHandler : public BaseDataHandler {};  // empty: no data of single rooms is kept

}  // namespace Ashvane
