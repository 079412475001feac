/*
 * Finds message types, fields and enumerators at run time through protobuf's descriptors. Bare
 * names get the package in front for a lookup, and `TypeName` removes it again. `CodeName` goes
 * from the C++ type to the schema's enumeration, then to the enumerator, and rewrites that name as
 * joined words.
 */
#include "kit/protocol/Messages.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <algorithm>
#include <array>

#include "engine/base/Error.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bundle_activity.pb.h"
#include "kit/protocol/schema/helpers.pb.h"
#include "kit/protocol/schema/leaderboard/leaderboard_api.pb.h"
#include "kit/protocol/schema/personas/personas_api.pb.h"
#include "kit/protocol/schema/remote_config.pb.h"
#include "kit/protocol/schema/root.pb.h"
#include "kit/protocol/schema/shop.pb.h"

namespace Halvexkit::Network::API::Protocol {

namespace {

constexpr std::string_view Package = "Halvexkit.Network.API.Protocol.";

std::string FullName(std::string_view bare) { return std::string(Package).append(bare); }

// The linker drops schema files that no code refers to, and their messages can't be found by name then. So each file is
// listed here, or imported by a listed one.
const google::protobuf::DescriptorPool& Schema() {
    static const std::array files{
        Request::descriptor(),
        BiEventAshvane::descriptor(),
        BundleActivity::descriptor(),
        File::descriptor(),
        CGetPersonas::descriptor(),
        CListLeaderboard::descriptor(),
        CGetSegmentationConfig::descriptor(),
        CGetShopConfig::descriptor(),
    };
    // Generated files register in one common pool, so the pool of the first file also finds the
    // types of the others.
    return *files.front()->file()->pool();
}

bool IsCapital(char c) { return c >= 'A' && c <= 'Z'; }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }
char Raised(char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c; }
char Lowered(char c) { return IsCapital(c) ? static_cast<char>(c - 'A' + 'a') : c; }

// "PlayerType" -> "PLAYER_TYPE_", the prefix of most enumerators.
std::string EnumeratorPrefix(std::string_view enumeration) {
    std::string prefix;
    for (const char c : enumeration) {
        // Each capital except the first begins a new word, so a run of capitals is split: "OSType"
        // gives "O_S_TYPE_".
        if (IsCapital(c) && !prefix.empty()) prefix += '_';
        prefix += Raised(c);
    }
    return prefix + '_';
}

// "APPLE_ID_AUTH_EXPIRE_ERROR" -> "AppleIdAuthExpireError". A letter after a digit begins a new word too.
std::string JoinWords(std::string_view name) {
    std::string joined;
    // Starting with an underscore makes the first letter count as the beginning of a word.
    char before = '_';
    for (const char c : name) {
        // Underscores are dropped, and a letter after an underscore or a digit keeps its case:
        // "LEVEL2UP_X" gives "Level2UpX".
        if (c != '_') joined += before == '_' || IsDigit(before) ? c : Lowered(c);
        before = c;
    }
    return joined;
}

}  // namespace

// The package is cut off by its length, without a comparison, so the message must belong to this
// package.
std::string TypeName(const Message& message) { return message.GetDescriptor()->full_name().substr(Package.size()); }

// Only the first letter is tested. The result needn't be an existing type; `NewMessage` returns
// nullptr for it then.
std::string ReplyName(std::string_view request) {
    return request.starts_with('C') ? "S" + std::string(request.substr(1)) : std::string();
}

OwnedMessage NewMessage(std::string_view type) {
    const auto* found = Schema().FindMessageTypeByName(FullName(type));
    if (!found) return nullptr;
    // The prototype belongs to the factory and is shared. `New` makes a separate, empty message
    // that the caller owns.
    return OwnedMessage(google::protobuf::MessageFactory::generated_factory()->GetPrototype(found)->New());
}

bool SetField(Message& message, const Message& value) {
    for (int i = 0; i != message.GetDescriptor()->field_count(); ++i) {
        const auto* field = message.GetDescriptor()->field(i);
        // `message_type` is nullptr for numbers and texts, so such fields never match. When
        // several fields have the type, the first one declared is set.
        if (field->is_repeated() || field->message_type() != value.GetDescriptor()) continue;
        message.GetReflection()->MutableMessage(&message, field)->CopyFrom(value);
        return true;
    }
    return false;
}

std::string CodeName(const std::type_info& enumeration, int number) {
    // "...::BiEventAshvane_GameEventType" is BiEventAshvane.GameEventType in the schema.
    std::string name = Ashvane::Engine::ReadableName(enumeration.name());
    // Without a colon, `rfind` returns `npos`, and adding 1 wraps to 0, so nothing is erased.
    name.erase(0, name.rfind(':') + 1);
    std::replace(name.begin(), name.end(), '_', '.');
    const auto* type = Schema().FindEnumTypeByName(FullName(name));
    const auto* value = type ? type->FindValueByNumber(number) : nullptr;
    // This covers an enumeration that the schema doesn't have as well as an unknown number.
    if (!value) return std::to_string(number);
    const std::string prefix = EnumeratorPrefix(type->name());
    // The prefix is removed only where the name has it: PLATFORM_GOOGLE loses "PLATFORM_", and
    // "GOOGLE" becomes "Google".
    return JoinWords(std::string_view(value->name()).substr(value->name().starts_with(prefix) ? prefix.size() : 0));
}

}  // namespace Halvexkit::Network::API::Protocol
