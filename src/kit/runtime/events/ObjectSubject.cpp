#include "kit/runtime/events/ObjectSubject.h"

#include "engine/data/Kinds.h"

namespace Ashvane {

using Halvexkit::ObjectSubject;
CONTENT_KIND(Engine::Component, ObjectSubject);

}  // namespace Ashvane
