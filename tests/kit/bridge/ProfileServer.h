/*
 * Answers the login, heartbeat and profile requests of the phones in memory, with at most one
 * stored profile. Answer picks the handler by the end of the URL and the x-method header, Body
 * decrypts and parses the request, and Reply encrypts the result and adds its error code. A
 * version number guards the profile: a phone may replace the copy if it names the stored version,
 * and otherwise gets that copy back as a conflict. Now stands still unless the caller moves it.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "engine/codec/Ciphers.h"
#include "engine/codec/Gzip.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/net/HttpMessages.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/profile.pb.h"

namespace Ashvane {

namespace Protocol = Halvexkit::Network::API::Protocol;

// The studio's server, in this process. It has one player, who is logged in on any number of phones, and treats the
// profile as `tools/server` does.
class ProfileServer {
public:
    struct Copy {
        Protocol::Profile Profile;
        bool WasGiven = false;  // to a phone, which may then replace it although it is forced
    };
    // Empty until a phone creates the profile.
    std::optional<Copy> Stored;
    std::int64_t Now = 1'600'000'000'000;  // UTC milliseconds

    std::set<std::string> Purchases() const {  // in the stored copy
        Engine::Faults faults;
        const std::string json = Stored ? Stored->Profile.json() : "{}";
        const Engine::Json records = Engine::Json::Parse(json, "profile", faults);
        std::set<std::string> names;
        // The names alone count, whatever value is stored beside them.
        for (const auto& [name, value] : records["StorageDemo"]["level"].Members()) names.insert(name);
        return names;
    }
    // There must be a stored copy. The version goes from 7 to 8, for example, so a phone that
    // still names 7 gets the new content instead of overwriting it.
    void Replace(const std::string& json, bool force) {  // by hand
        Stored->Profile.set_json(json);
        Stored->Profile.set_version(Stored->Profile.version() + 1);
        Stored->Profile.set_force(force);
        Stored->WasGiven = false;
    }

    std::optional<Engine::HttpReply> Answer(const Engine::HttpRequest& request) {
        if (request.Url.ends_with("/login")) return LogIn();
        if (request.Url.ends_with("/heart_beat")) {
            Protocol::SHeartBeat beat;
            beat.set_timestamp(std::uint64_t(Now));
            return Reply(beat);
        }
        // PhoneLine treats an empty result like a lost request.
        if (!request.Url.ends_with("/profile")) return std::nullopt;
        const std::string method = HeaderOf(request, "x-method");
        if (method == "GET") return Get(Body<Protocol::CGetProfile>(request));
        if (method == "PUT") return Update(Body<Protocol::CUpdateProfile>(request));
        return Create(Body<Protocol::CCreateProfile>(request));
    }

private:
    static std::string HeaderOf(const Engine::HttpRequest& request, std::string_view name) {
        const auto found = std::ranges::find(request.Headers, name, [](const auto& header) { return header.first; });
        return found != request.Headers.end() ? found->second : "";
    }
    template <class M> static M Body(const Engine::HttpRequest& request) {
        // RC4 is its own inverse, so the same call decrypts here and encrypts in Reply. Decryption
        // comes first, as the body was packed before it was encrypted.
        const std::string body = Engine::Codec::Rc4("secret", request.Body);
        const bool isPacked = !HeaderOf(request, "x-gzip").empty();
        return Protocol::Parse<M>(isPacked ? Engine::Codec::Gunzip(body, 1 << 20).value() : body).value();
    }
    static Engine::HttpReply Reply(const Protocol::Message& reply, int code = 0) {
        // The HTTP status is 200 for errors too. The outcome is in x-errno, where "0" means
        // success.
        return {200, Engine::Codec::Rc4("secret", Protocol::Encode(reply)), {{"x-errno", std::to_string(code)}}};
    }

    Engine::HttpReply LogIn() const {
        Protocol::SLogin login;
        login.set_player_id(1);
        login.set_token("token");
        login.set_refresh_token("refresh");
        login.set_expire(3'600'000);
        login.set_timestamp(std::uint64_t(Now));
        return Reply(login);
    }
    template <class R> Engine::HttpReply Conflict() {
        // The copy counts as given once the answer is made, even if the answer is then lost on its
        // way.
        Stored->WasGiven = true;
        R reply;
        *reply.mutable_profile() = Stored->Profile;
        return Reply(reply, Protocol::PROFILE_VERSION_CONFLICTION_ERROR);
    }
    Engine::HttpReply Get(const Protocol::CGetProfile& request) {
        if (!Stored) return Reply(Protocol::SGetProfile(), Protocol::PROFILE_NOT_EXISTS_ERROR);
        const Protocol::Profile& profile = Stored->Profile;
        // A phone that names the stored version gets an empty success. A forced copy is sent even
        // then, until an update replaces it.
        const bool isKnown = request.old_version() == profile.version() && !profile.force();
        return isKnown ? Reply(Protocol::SGetProfile()) : Conflict<Protocol::SGetProfile>();
    }
    Engine::HttpReply Create(const Protocol::CCreateProfile& request) {
        if (Stored) return Reply(Protocol::SCreateProfile(), Protocol::PROFILE_EXISTS_ERROR);
        Stored = {request.profile()};
        return Reply(Protocol::SCreateProfile());
    }
    Engine::HttpReply Update(const Protocol::CUpdateProfile& request) {
        if (!Stored) return Reply(Protocol::SUpdateProfile(), Protocol::PROFILE_NOT_EXISTS_ERROR);
        // Suppose a forced copy has version 8 and no phone has got it. An update that names 8 is
        // refused and receives the copy, which marks it as given, and the next update that names 8
        // is accepted.
        const bool isUnseen = Stored->Profile.force() && !Stored->WasGiven;
        if (isUnseen || request.old_version() != Stored->Profile.version()) return Conflict<Protocol::SUpdateProfile>();
        Stored = {request.profile()};
        Protocol::SUpdateProfile reply;
        // The phone gets back just the version that was accepted, as it has the content already.
        reply.mutable_profile()->set_version(request.profile().version());
        return Reply(reply);
    }
};

}  // namespace Ashvane
