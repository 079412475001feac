#pragma once

#include "engine/assets/Asset.h"

namespace Ashvane {

// Numbers of the fights that belong to no table.
class MiscConfiguration : public Engine::Asset {
public:
    static void PreLoad();                 // goes on in later frames; nobody waits for it
    static MiscConfiguration* Instance();  // none until then
};

}  // namespace Ashvane
