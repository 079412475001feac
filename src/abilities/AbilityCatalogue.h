#pragma once

#include "engine/assets/Asset.h"

namespace Ashvane {

// Every ability by its id.
class AbilityCatalogue : public Engine::Asset {
public:
    static void Preload();               // goes on in later frames; nobody waits for it
    static AbilityCatalogue* Current();  // none until then
};

}  // namespace Ashvane
