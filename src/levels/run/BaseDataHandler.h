#pragma once

namespace Ashvane {

// Keeps what a run needs to know from room to room.
class BaseDataHandler {
public:
    virtual ~BaseDataHandler() = default;
    virtual void Reset() {}  // the run is over
};

}  // namespace Ashvane
