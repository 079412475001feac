#pragma once

#include "engine/assets/Asset.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A deployment's own step before its streams are read. The settings name one, and the deployment's code runs it: the
// kit reads files as they are.
class PretreatmentStreamDelegate : public Engine::Asset {
public:
    virtual void ExecutePretreatment();  // unless overridden, only tells the log that it ran
};

}  // namespace Halvexkit::Asset
