// The byte format that the server, analytics and stored events rely on. Messages are built by field name and found by
// type name, so these tests find wrong numbers, types and spellings in the schema, and schema files that the linker has
// dropped.

#include <google/protobuf/util/json_util.h>
#include <gtest/gtest.h>

#include "kit/protocol/Messages.h"

namespace Halvexkit::Network::API::Protocol {

namespace {

// Takes two digits and skips one separator, so the text must have exactly one space between bytes,
// as ToHex writes it. An empty text gives no bytes, and std::stoi throws where no hexadecimal
// digit stands.
std::string FromHex(std::string_view hex) {
    std::string bytes;
    for (std::size_t i = 0; i < hex.size(); i += 3) {
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    }
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string hex;
    // The loop variable has to be unsigned: where char is signed, the byte FF would be formatted
    // as -1. The space goes before each byte but the first, so nothing trails and the result can
    // be compared with the tables as text.
    for (const unsigned char byte : bytes) hex += fmt::format("{}{:02X}", hex.empty() ? "" : " ", byte);
    return hex;
}

// The default options leave out fields without a value, write 64-bit integers in quotes and bytes
// as Base64, and add no spaces. The JSON in the tables has to be written in just this form. A
// failure is reported, but the caller goes on with what text there is.
std::string ToJson(const Message& message) {
    std::string json;
    EXPECT_TRUE(google::protobuf::util::MessageToJsonString(message, &json).ok());
    return json;
}

// Json is both the input and the expected output. All three members are string views, so the
// compiler doesn't notice when a row or a structured binding has them in the wrong order.
struct Encoding {
    std::string_view Type, Json, Hex;
};

// Each row is tested in both directions, from JSON to bytes and from the bytes in the table back
// to JSON. A mistake made alike in writing and reading thus can't cancel itself out.
TEST(Schema, MessagesHaveTheirBytes) {
    // A field begins with its number times 8 plus its wire type, written as a varint. In "80 01
    // 03" the tag is 128, so field 16 as a varint, with the value 3. "ED 02" is 365, field 45 with
    // wire type 5, and 00 00 C0 3F is the float 1.5 with its lowest byte first. The JSON alone
    // doesn't show a type: a score of "100" is the number 64 in LeaderboardEntry but the text 31
    // 30 30 in CUpdateLeaderboard. A negative integer such as -1 takes ten bytes.
    constexpr Encoding encodings[] = {
        // Accounts
        {"CLogin", R"({"deviceId":"abc"})", "0A 03 61 62 63"},
        {"CLogin", R"({"platform":"PLATFORM_GOOGLE"})", "80 01 03"},
        {"CLogin", R"({"appleAuthorizationCode":"x"})", "D2 01 01 78"},
        {"SLogin", R"({"playerId":"42","region":{"timeZone":"UTC"},"groupId":"b"})",
         "08 2A 52 05 32 03 55 54 43 82 01 01 62"},
        {"SBindApple", R"({"appleAccountId":"A"})", "8A 01 01 41"},
        {"SListInvited", R"({"invited":[{"playerId":"1"},{"facebookId":"f"}]})", "0A 02 08 01 0A 03 12 01 66"},
        {"SGetPlayerProperties", R"({"playerProperties":{}})", "12 00"},
        {"PlayerProperties", R"({"playerId":"42","maxLevelId":"3"})", "0A 02 34 32 D8 02 03"},
        {"SGetTestGroups", R"({"groupIds":["b","c"]})", "0A 01 62 0A 01 63"},
        // Profile, configuration, files
        {"CGetProfile", R"({"oldVersion":"5"})", "10 05"},
        {"SGetProfile", R"({"profile":{"version":"7"}})", "0A 02 10 07"},
        {"SUpdateProfile", R"({"profile":{"force":true}})", "12 02 18 01"},
        {"WebsocketMessage", R"({"errno":300})", "30 AC 02"},
        {"SHeartBeat", R"({"timestamp":"1000"})", "08 E8 07"},
        {"SGetConfig", R"({"config":{}})", "42 00"},
        {"SListAnnouncements", R"({"announcement":[{"msgType":"NEW_FEATURE","localeMsgInfos":{"de":"x"}}]})",
         "0A 0B 40 03 52 07 0A 02 64 65 12 01 78"},
        {"CGetSegmentationConfig", R"({"configKey":["a","a"],"configGroupId":{"a":7}})",
         "0A 01 61 0A 01 61 12 05 0A 01 61 10 07"},
        {"SGetSegmentationConfig", R"({"versionCode":{"a":{"iosVersion":2}}})", "1A 07 0A 01 61 12 02 10 02"},
        {"SGetPersonas", R"({"personas":{}})", "0A 00"},
        {"Personas", R"({"playerId":"18446744073709551615"})", "08 FF FF FF FF FF FF FF FF FF 01"},
        {"Personas", R"({"lastLoginDate":"1","marketingCpi":1.5})", "B0 02 01 ED 02 00 00 C0 3F"},
        {"CUploadFile", R"({"file":{"fileData":"AAE="}})", "0A 04 1A 02 00 01"},
        {"SUploadFile", R"({"fileRul":"u"})", "0A 01 75"},
        // Envelopes
        {"Request", R"({"cLogin":{}})", "42 00"},
        {"Request", R"({"cGetProfile":{}})", "82 01 00"},
        {"Request", R"({"cHeartBeat":{}})", "82 04 00"},
        {"Response", R"({"errno":"TOKEN_EXPIRE_ERROR","errmsg":"e","sGetActivities":{}})", "08 10 12 01 65 A2 04 00"},
        // Analytics
        {"CSendEvents", R"({"biEvents":[{"payloadType":"BiEventCommon","payload":"QgQIARAC"}],"sentAt":"1000"})",
         "0A 17 12 0D 42 69 45 76 65 6E 74 43 6F 6D 6D 6F 6E 1A 06 42 04 08 01 10 02 10 E8 07"},
        {"BiEventCommon", R"({"sessionEvent":{"sessionStartTime":"1","sessionEndTime":"2"}})", "42 04 08 01 10 02"},
        {"BiEventCommon", R"({"commonMonetizationIAPEvent":{"transctionId":"t"}})", "82 01 03 2A 01 74"},
        {"BiEventCommon.CommonMonetizationAdEvent",
         R"({"monetizationEventType":"COMMON_MONETIZATION_EVENT_REWARD_VIDEO_DISPLAY","placement":"X"})",
         "08 02 1A 01 58"},
        {"BiEventCommon.CommonMonetizationAdEvent",
         R"({"monetizationEventType":"COMMON_MONETIZATION_EVENT_INTERSTITIAL_AD_SHOULD_DISPLAY"})", "08 0E"},
        {"BiEvent.Common", R"({"installedAt":"1","adjustId":"a","commonExtras":{"k":"v"},"userGroups":{"k":"v"}})",
         "80 01 01 82 02 01 61 C2 03 06 0A 01 6B 12 01 76 CA 03 06 0A 01 6B 12 01 76"},
        {"BiEventAshvane",
         R"({"common":{},"gameEvent":{"gameEventType":"GAME_EVENT_FIRST_EXSKILL","data":7,"whetherFirstTime":true}})",
         "0A 00 5A 06 08 31 10 07 18 01"},
        {"BiEventAshvane.LevelInfo", R"({"monsterId1":1,"buffInfo":"[]"})", "48 01 9A 02 02 5B 5D"},
        // Live services
        {"CListLeaderboard", R"({"leaderboardId":"a","count":10,"desc":true})", "0A 01 61 18 0A 20 01"},
        {"LeaderboardEntry", R"({"score":"100","rank":"1"})", "10 64 18 01"},
        {"CUpdateLeaderboard", R"({"score":"100"})", "12 03 31 30 30"},
        {"SListLeaderboard", R"({"me":{}})", "12 00"},
        {"UserComplainMessage", R"({"revenueUsdCents":"1234567","lastLevel":1000,"platform":"PLATFORM_GOOGLE"})",
         "30 87 AD 4B 38 E8 07 70 03"},
        {"Mail", R"({"mailInfo":{},"isPop":true})", "2A 00 50 01"},
        {"Gift", R"({"senderFacebookId":"s","giftStatus":"HELPED","giftInfo":{}})", "1A 01 73 30 03 3A 00"},
        {"CSendGifts", R"({"targetFacebookIds":["a",""]})", "0A 01 61 0A 00"},
        {"Coupon", R"({"rewards":[{}]})", "22 00"},
        {"ResActivity", R"({"resourcePath":["a","b"],"activitySubType":"x"})", "42 01 61 42 01 62 4A 01 78"},
        {"ActivityTime", R"({"startTime":"-1"})", "10 FF FF FF FF FF FF FF FF FF 01"},
        {"BundleActivity", R"({"config":"c","imgUrl":"x"})", "32 01 63 42 01 78"},
        {"CGetNewResBundles", R"({"platform":"PLATFORM_GOOGLE","version":"5"})", "08 03 10 05"},
        {"ShopSaleConfig", R"({"shopItemId":300,"shopSaleData1":-1})", "08 AC 02 20 FF FF FF FF FF FF FF FF FF 01"},
    };
    for (const auto& [type, json, hex] : encodings) {
        SCOPED_TRACE(fmt::format("{} {}", type, json));
        // A null here means that no linked schema file has the type. ASSERT ends the whole test,
        // not just the row, because the lines below use the pointer.
        const OwnedMessage built = NewMessage(type);
        ASSERT_TRUE(built);
        // The parser refuses field names that it doesn't know, so a changed spelling fails here,
        // before any bytes are compared.
        ASSERT_TRUE(google::protobuf::util::JsonStringToMessage({json.data(), json.size()}, built.get()).ok());
        EXPECT_EQ(ToHex(Encode(*built)), hex);
        // Reads the table's bytes and not those just encoded, so that reading is checked even when
        // writing went wrong.
        const OwnedMessage read = Parse(type, FromHex(hex));
        ASSERT_TRUE(read);
        EXPECT_EQ(ToJson(*read), json);
    }
}

// Here Hex comes before Json, the other way round than in Encoding. WrittenAgain is separate
// because a message that is read and written needn't give the same bytes.
struct Reading {
    std::string_view Type, Hex, Json, WrittenAgain;
};

// Clients and servers with different schemas have to pass on each other's fields without losing
// them. The rows give the bytes as they come in, what can be read of them, and what is sent on.
TEST(Schema, ForeignBytesAreReadAsFarAsKnownAndKept) {
    // In the Gift row, field 2 is unknown and comes first, but field 8 is known and so is written
    // before it. CUpdateLeaderboard has field 2 as a text, so the varint in "10 64" counts as
    // unknown. In the SUpdateLeaderboard row, the first part has score 5 and rank 2 and the second
    // only rank 3: merged, they keep the score and take the later rank. The two parts of the
    // sessionEvent merge as well, since they are the same member of the oneof; a different member
    // would clear the first.
    constexpr Reading readings[] = {
        // Unknown fields, and known ones with another wire type, are written after the known fields
        {"SUpdateProfile", "0A 02 18 01", "{}", "0A 02 18 01"},
        {"SGetConfig", "0A 00", "{}", "0A 00"},
        {"SSendEvents", "78 01", "{}", "78 01"},
        {"CUpdateLeaderboard", "10 64", "{}", "10 64"},
        {"Gift", "12 01 61 40 01", R"({"isToday":true})", "40 01 12 01 61"},
        {"Activity", "42 01 61 42 01 62 4A 01 78", R"({"activitySubType":"b"})", "42 01 62 4A 01 78"},
        // Enum numbers without a name in the schema
        {"Announcement", "40 01", R"({"msgType":1})", "40 01"},
        {"Response", "08 41", R"({"errno":65})", "08 41"},
        // Repeated single fields: messages merge, values and map entries are replaced
        {"SUpdateLeaderboard", "0A 04 10 05 18 02 0A 02 18 03", R"({"me":{"score":"5","rank":"3"}})",
         "0A 04 10 05 18 03"},
        {"Mail", "62 06 0A 01 61 12 01 62 62 06 0A 01 61 12 01 63", R"({"localeLinks":{"a":"c"}})",
         "62 06 0A 01 61 12 01 63"},
        // The last member of a oneof wins
        {"BiEventCommon", "42 02 08 01 42 02 10 02",
         R"({"sessionEvent":{"sessionStartTime":"1","sessionEndTime":"2"}})", "42 04 08 01 10 02"},
        {"Response", "42 02 08 01 82 01 00", R"({"sGetProfile":{}})", "82 01 00"},
    };
    for (const auto& [type, hex, json, writtenAgain] : readings) {
        SCOPED_TRACE(fmt::format("{} {}", type, hex));
        const OwnedMessage read = Parse(type, FromHex(hex));
        ASSERT_TRUE(read);
        // The JSON has no trace of unknown fields, so only the comparison of bytes below shows
        // that they were kept.
        EXPECT_EQ(ToJson(*read), json);
        EXPECT_EQ(ToHex(Encode(*read)), writtenAgain);
    }
}

}  // namespace

}  // namespace Halvexkit::Network::API::Protocol
