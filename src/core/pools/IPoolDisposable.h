#pragma once

namespace Ashvane {

// A pooled object that resets itself when it returns to its pool.
class IPoolDisposable {
public:
    virtual ~IPoolDisposable() = default;
    virtual void Dispose() = 0;
};

}  // namespace Ashvane
