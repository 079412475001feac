#pragma once

namespace Ashvane {

// The base of handlers whose data lasts from room to room.
class BaseDataHandler {
public:
    virtual ~BaseDataHandler() = default;
    virtual void Reset() {}  // called at the end of a run
};

}  // namespace Ashvane
