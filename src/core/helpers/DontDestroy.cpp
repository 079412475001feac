#include "core/helpers/DontDestroy.h"

#include "engine/scene/Objects.h"

namespace Ashvane {

void DontDestroy::OnStart() { Engine::Persist(Object()); }

}  // namespace Ashvane
