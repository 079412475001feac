#include "engine/data/Kinds.h"
#include "engine/ui/Graphic.h"

namespace Ashvane {

class EmptyForRaycast : public Engine::Graphic {};  // invisible, but receives touches

CONTENT_KIND(Engine::Component, EmptyForRaycast);

}  // namespace Ashvane
