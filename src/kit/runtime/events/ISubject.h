#pragma once

namespace Halvexkit {

// Something that can be told to its handlers, whatever its class.
class ISubject {
public:
    virtual ~ISubject() = default;
    virtual void Trigger() const = 0;
};

}  // namespace Halvexkit
