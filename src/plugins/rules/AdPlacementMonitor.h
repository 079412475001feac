#pragma once

namespace Halvexkit {

// Looks ten times a second whether its place really offers an ad. What implements it is tracked.
class AdPlacementMonitor {
public:
    virtual ~AdPlacementMonitor() = default;
    virtual void Check() = 0;
};

}  // namespace Halvexkit
