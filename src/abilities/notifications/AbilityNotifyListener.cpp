#include "abilities/notifications/AbilityNotifyListener.h"

namespace Ashvane {

std::unique_ptr<IAbilityNotifyListenerHandler> AbilityNotifyListener::CreateHandler(IAbilityBehaviour& ability) const {
    std::unique_ptr<IAbilityNotifyListenerHandler> handler = Verifier->CreateHandler(ability);
    handler->SetCallbacks(Callbacks);
    return handler;
}

}  // namespace Ashvane
