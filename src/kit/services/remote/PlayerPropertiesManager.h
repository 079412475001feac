#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Listener.h"
#include "kit/protocol/Messages.h"
#include "kit/runtime/Manager.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// How likely the player is to pay.
enum class PlayerPurchaseType { UNKNOWN, PAID, HIGH_POSSIBILITY_TO_PAY, LOW_POSSIBILITY_TO_PAY, NO_POSSIBILITY_TO_PAY };

// What the server knows about the player, and the player's segment. Both are refreshed every two minutes.
class PlayerPropertiesManager : public Manager<PlayerPropertiesManager> {
public:
    void Init(Engine::Listener<bool> callback);
    void ForgetPlayer();  // another player has logged in

    PlayerPurchaseType PurchaseType() const { return m_PlayerType; }
    bool PlayerPurchaseTypeMarketingOverride() const;  // the segment was set by marketing
    bool IsInitialized() const { return m_IsInitialized; }
    const Network::API::Protocol::Personas& PlayerProperties() const;

    // A segment outside of `PlayerPurchaseType`, which a campaign had set by mistake, has no table of ads. The profile
    // forgets it.
    static void RemoveUnknownSegment(StorageCommon& player);

    static bool FuzzyContains(std::string_view text, std::string_view part);  // ignores case and blanks

protected:
    void InitImmediately() override;
    void OnFrame() override;

private:
    void Load();
    void Sync(Engine::Listener<bool> callback);
    void FetchPlayerPurchaseType();
    void FetchMarketingOverrides();
    void Override(int type);

    float m_SyncTimer = 0;
    bool m_SyncLock = false;  // a request is waiting for its reply
    bool m_IsInitialized = false;
    PlayerPurchaseType m_PlayerType = PlayerPurchaseType::UNKNOWN;
    Network::API::Protocol::OwnedMessage m_Personas;
};

}  // namespace Halvexkit
