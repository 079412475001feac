#pragma once

#include "engine/assets/Asset.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A step that a deployment runs before it reads its streams. The settings name it and the deployment's code calls it;
// the kit itself never does.
class PretreatmentStreamDelegate : public Engine::Asset {
public:
    virtual void ExecutePretreatment();  // the base version only logs the call
};

}  // namespace Halvexkit::Asset
