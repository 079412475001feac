/*
 * Has the engine persist the component's object as soon as the component starts.
 */
#include "core/helpers/DontDestroy.h"

#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, DontDestroy);

void DontDestroy::OnStart() { Engine::Persist(Object()); }

}  // namespace Ashvane
