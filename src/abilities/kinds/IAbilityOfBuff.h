#pragma once

namespace Ashvane {

// A running ability that lasts for a time, in seconds. A negative duration never ends.
class IAbilityOfBuff {
public:
    virtual ~IAbilityOfBuff() = default;

    virtual float BasicDuration() const = 0;  // the duration at the acquisition
    virtual float Duration() const = 0;
    virtual void SetDuration(float duration) = 0;
    virtual float Time() const = 0;
    virtual float NormalizedTime() const = 0;
};

}  // namespace Ashvane
