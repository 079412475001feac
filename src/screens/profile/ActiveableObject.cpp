/*
 * Shows one of two objects depending on a flag. The flag starts as false, and a repeated value
 * changes nothing, so the objects must start out in the normal state.
 */
#include "screens/profile/ActiveableObject.h"

#include "engine/data/Kinds.h"
#include "engine/scene/References.h"

DESCRIBE(Ashvane::ActiveableObject, (), NormalStatusObject, ActiveStatusObject);

namespace Ashvane {

CONTENT_KIND(Engine::Component, ActiveableObject);

void ActiveableObject::SetIsActive(bool isActive) {
    if (m_IsActive == isActive) return;
    m_IsActive = isActive;
    NormalStatusObject->SetActive(!isActive);
    ActiveStatusObject->SetActive(isActive);
}

}  // namespace Ashvane
