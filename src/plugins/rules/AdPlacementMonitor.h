#pragma once

namespace Halvexkit {

// Checked ten times a second for whether its place offers an ad. Implementing classes are Tracked.
class AdPlacementMonitor {
public:
    virtual ~AdPlacementMonitor() = default;
    virtual void Check() = 0;
};

}  // namespace Halvexkit
