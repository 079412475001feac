#pragma once

namespace Ashvane {

// What a pooled thing does when it goes back to its pool: it resets itself.
class IPoolDisposable {
public:
    virtual ~IPoolDisposable() = default;
    virtual void Dispose() = 0;
};

}  // namespace Ashvane
