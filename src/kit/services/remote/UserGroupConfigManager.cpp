#include "kit/services/remote/UserGroupConfigManager.h"

#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/remote_config.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;

void UserGroupConfigManager::Request(const std::vector<std::string>& names, Callback callback) {
    CGetSegmentationConfig request;
    for (const std::string& name : names) request.add_config_key(name);
    Send(request, std::move(callback));
}

void UserGroupConfigManager::Request(const std::map<std::string, std::uint32_t>& groups, Callback callback) {
    if (groups.empty()) return;
    CGetSegmentationConfig request;
    for (const auto& [name, group] : groups) {
        request.add_config_key(name);
        (*request.mutable_config_group_id())[name] = group;
    }
    Instance().Send(request, std::move(callback));
}

void UserGroupConfigManager::Send(const CGetSegmentationConfig& request, Callback callback) {
    Network::API::APIManager::Instance().Send<CGetSegmentationConfig, SGetSegmentationConfig>(
        request,
        Engine::BindClosure(*this,
                            [callback](const SGetSegmentationConfig& reply) {
                                callback(true, &reply);
                                Keep(reply);
                            }),
        Engine::BindClosure(*this, [callback](ErrorCode, const std::string& text, const SGetSegmentationConfig*) {
            BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_USER_GROUP_CONFIG_FAILURE,
                                                      {text});
            DebugUtil::LogError("### SGetSegmentationConfig response Error ###" + text);
            callback(false, nullptr);
        }));
}

void UserGroupConfigManager::Keep(const SGetSegmentationConfig& reply) {
    auto* const player = PlayerRecord();
    for (const auto& [name, group] : reply.group_id_data()) {
        if (player != nullptr) player->RemoteGroupIdDatas.Set(name, group);
        BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_USER_GROUP_CONFIG_SUCCESS,
                                                  {name, std::to_string(group)});
    }
}

}  // namespace Halvexkit
