#include "kit/services/remote/PlayerPropertiesManager.h"

#include "engine/base/Text.h"
#include "engine/base/WholeNumber.h"
#include "engine/codec/Base64.h"
#include "engine/data/Read.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/personas/personas_api.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;
using Network::API::APIManager;

namespace {

constexpr const char* PlayerPropertiesKey = "PlayerPropertiesPb";

std::string WithoutBlanks(std::string_view text) {
    std::string lower = Engine::Utf16::ToLower(text);
    std::erase_if(lower, [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); });
    return lower;
}

bool IsSegment(int type) {
    return type >= int(PlayerPurchaseType::PAID) && type <= int(PlayerPurchaseType::NO_POSSIBILITY_TO_PAY);
}

// The segment of the advertising campaign that brought the player; 0 without one.
int SegmentOf(const std::string& campaign, const std::string& configuration) {
    Engine::Faults faults{.OnlyWhere = true};
    const Engine::Json segments = Engine::Json::Parse(configuration, "campaigns_group", faults);
    if (faults) throw Engine::Error(faults.Text());
    for (const Engine::Json::Member& segment : segments.Members()) {
        if (!PlayerPropertiesManager::FuzzyContains(campaign, segment.Name)) continue;
        const std::optional<int> type = Engine::WholeNumber<int>(segment.Value.ValueText());
        if (!type) throw Engine::Error("the segment of the campaign \"" + segment.Name + "\" is no whole number");
        if (IsSegment(*type)) return *type;
    }
    return 0;
}

}  // namespace

bool PlayerPropertiesManager::FuzzyContains(std::string_view text, std::string_view part) {
    return WithoutBlanks(text).find(WithoutBlanks(part)) != std::string::npos;
}

void PlayerPropertiesManager::InitImmediately() { m_Personas = NewMessage("Personas"); }

const Personas& PlayerPropertiesManager::PlayerProperties() const { return static_cast<const Personas&>(*m_Personas); }

bool PlayerPropertiesManager::PlayerPurchaseTypeMarketingOverride() const {
    const StorageCommon* const player = PlayerRecord();
    return player != nullptr && player->AdsUserGroupMarketingOverride;
}

void PlayerPropertiesManager::Init(Engine::Listener<bool> callback) {
    Load();
    Sync(std::move(callback));
    FetchPlayerPurchaseType();
}

void PlayerPropertiesManager::ForgetPlayer() {
    m_PlayerType = PlayerPurchaseType::UNKNOWN;
    m_Personas = NewMessage("Personas");
    m_IsInitialized = m_SyncLock = false;
    Engine::Settings::Delete(PlayerPropertiesKey);
}

void PlayerPropertiesManager::RemoveUnknownSegment(StorageCommon& player) {
    const int segment = player.AdsPredictUserGroup;
    if (segment == int(PlayerPurchaseType::UNKNOWN) || IsSegment(segment)) return;
    player.AdsPredictUserGroup = int(PlayerPurchaseType::UNKNOWN);
    player.AdsUserGroupMarketingOverride = false;
}

void PlayerPropertiesManager::Load() {
    if (!Engine::Settings::Has(PlayerPropertiesKey)) return;
    const auto bytes = Engine::Codec::FromBase64(Engine::Settings::Text(PlayerPropertiesKey));
    OwnedMessage stored = bytes ? Parse("Personas", *bytes) : OwnedMessage();
    if (stored != nullptr) {
        m_Personas = std::move(stored);
    } else {
        DebugUtil::LogWarning("the stored player properties can't be read");
    }
}

void PlayerPropertiesManager::Sync(Engine::Listener<bool> callback) {
    if (m_SyncLock) return callback(false);
    m_SyncLock = true;
    ChangeableConfig::Instance().FetchDataAsync(false);
    APIManager::Instance().Send<CGetPersonas, SGetPersonas>(
        {},
        Engine::BindClosure(*this,
                            [this, callback](const SGetPersonas& reply) {
                                m_SyncLock = false;
                                m_IsInitialized = true;
                                if (reply.has_personas()) {
                                    m_Personas = Clone(reply.personas());
                                    Engine::Settings::SetText(PlayerPropertiesKey,
                                                              Engine::Codec::ToBase64(Encode(*m_Personas)));
                                }
                                callback(true);
                            }),
        Engine::BindClosure(*this, [this, callback](ErrorCode, const std::string& text, const SGetPersonas*) {
            DebugUtil::LogError(text);
            m_SyncLock = false;
            callback(false);
        }));
}

void PlayerPropertiesManager::FetchPlayerPurchaseType() {
    using enum PlayerPurchaseType;
    if (StorageCommon* const player = PlayerRecord()) {
        RemoveUnknownSegment(*player);
        const auto known = PlayerPurchaseType(player->AdsPredictUserGroup.Get());
        if (m_PlayerType == UNKNOWN) m_PlayerType = known;
        if (player->RevenueUSDCents != 0) return void(m_PlayerType = PAID);
        if (player->AdsUserGroupMarketingOverride && known >= PAID) return void(m_PlayerType = known);
    }
    Engine::AnalyticsSuite* const values = FirebaseState::Suite();
    if (values == nullptr) return;
    ChangeableConfig::Instance().FetchDataAsync(false);  // the fetched values are used at the next call
    const std::pair<const char*, PlayerPurchaseType> predictions[] = {
        {ChangeableConfig::RemoteConfigPredictKey, HIGH_POSSIBILITY_TO_PAY},
        {"purchase_probability_middle", LOW_POSSIBILITY_TO_PAY},
        {"purchase_probability_least_likely", NO_POSSIBILITY_TO_PAY}};
    for (const auto& [key, type] : predictions) {
        if (values->Flag(key)) return void(m_PlayerType = type);
    }
}

void PlayerPropertiesManager::OnFrame() {
    constexpr float syncInterval = 120;
    m_SyncTimer += Engine::Time::Delta();
    if (m_SyncTimer < syncInterval) return;
    m_SyncTimer = 0;
    Sync({});
    FetchPlayerPurchaseType();
    if (m_PlayerType != PlayerPurchaseType::PAID) FetchMarketingOverrides();
}

void PlayerPropertiesManager::FetchMarketingOverrides() {
    const StorageCommon* const player = PlayerRecord();
    const std::string campaign = player != nullptr ? player->Marketing.Campaign.Get() : std::string();
    if (campaign.empty()) return;
    CGetConfig request;
    request.set_route("campaigns_group");
    APIManager::Instance().Send<CGetConfig, SGetConfig>(
        request,
        Engine::BindClosure(*this,
                            [this, campaign](const SGetConfig& reply) {
                                if (!reply.config().json().empty())
                                    Override(SegmentOf(campaign, reply.config().json()));
                            }),
        Engine::BindClosure(*this,
                            [](ErrorCode, const std::string& text, const SGetConfig*) { DebugUtil::LogError(text); }));
}

void PlayerPropertiesManager::Override(int type) {
    if (type < 1 || m_PlayerType == PlayerPurchaseType::PAID) return;
    m_PlayerType = PlayerPurchaseType(type);
    if (StorageCommon* const player = PlayerRecord()) {
        player->AdsPredictUserGroup = type;
        player->AdsUserGroupMarketingOverride = true;
    }
}

}  // namespace Halvexkit
