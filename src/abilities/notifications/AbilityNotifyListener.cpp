/*
 * Builds the handler that waits for an ability's event and gives it the actions to run.
 */
#include "abilities/notifications/AbilityNotifyListener.h"

namespace Ashvane {

IAbilityNotifyListenerHandler& AbilityNotifyListener::CreateHandler(IAbilityBehaviour& ability) const {
    // The verifier must be set; callers test it first.
    IAbilityNotifyListenerHandler& handler = Verifier->CreateHandler(ability);
    // The handler keeps only a view of the list, so this listener must outlive its use.
    handler.SetCallbacks(Callbacks);
    return handler;
}

}  // namespace Ashvane
