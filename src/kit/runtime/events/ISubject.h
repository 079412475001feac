#pragma once

namespace Halvexkit {

// An event of any class.
class ISubject {
public:
    virtual ~ISubject() = default;
    virtual void Trigger() const = 0;
};

}  // namespace Halvexkit
