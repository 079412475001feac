#include "engine/data/Kinds.h"
#include "engine/ui/Graphic.h"

namespace Ashvane {

class EmptyForRaycast : public Engine::Graphic {};  // isn't seen, and takes touches

CONTENT_KIND(Engine::Component, EmptyForRaycast);

}  // namespace Ashvane
