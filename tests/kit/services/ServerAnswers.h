#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "engine/codec/Ciphers.h"
#include "engine/net/HttpMessages.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Scripted answers of the game's server, keyed by the end of the address. Requests to other addresses find no server.
class ServerAnswers {
public:
    void Set(const std::string& path, const Network::API::Protocol::Message& reply, int code = 0) {
        m_Replies[path] = {200,
                           Engine::Codec::Rc4("secret", Network::API::Protocol::Encode(reply)),
                           {{"x-errno", std::to_string(code)}}};
    }
    void SetPlayer(std::uint64_t id, const std::string& token = "token") {  // the player for the next logins
        Network::API::Protocol::SLogin login;
        login.set_player_id(id);
        login.set_token(token);
        login.set_expire(3'600'000);
        Set("/login", login);
    }
    std::optional<Engine::HttpReply> operator()(const Engine::HttpRequest& request) const {
        for (const auto& [path, reply] : m_Replies) {
            if (request.Url.ends_with(path)) return reply;
        }
        return std::nullopt;
    }

private:
    std::map<std::string, Engine::HttpReply> m_Replies;
};

}  // namespace Halvexkit
