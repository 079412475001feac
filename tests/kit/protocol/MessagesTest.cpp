/*
 * Checks how messages are found by name, written, read, compared, copied and filled, using the
 * real schema types. Most tests make one round trip: a message is built through its setters,
 * encoded, parsed back and compared field by field. Reading has two outcomes that the tests keep
 * apart: damaged bytes give no message at all, while empty bytes give a message whose fields have
 * their defaults.
 */
#include "kit/protocol/Messages.h"

#include <gtest/gtest.h>

#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/protocol/schema/root.pb.h"

namespace Halvexkit::Network::API::Protocol {

namespace {

TEST(Messages, TypesAreFoundByTheirBareNames) {
    EXPECT_EQ(TypeName(*NewMessage("CGetPersonas")), "CGetPersonas");
    EXPECT_EQ(TypeName(BiEventCommon::SessionEvent()), "BiEventCommon.SessionEvent");
    EXPECT_FALSE(NewMessage("CGetLeaderboardMeInfo"));
    EXPECT_FALSE(NewMessage(""));

    // The reply's name is the request's with S for C. A name that isn't a request's gives an empty
    // text, for which NewMessage finds nothing, so the two calls can be chained without a check
    // between them.
    EXPECT_TRUE(NewMessage(ReplyName("CGetAdMediationConfigs")));
    EXPECT_EQ(ReplyName("CGetProfile"), "SGetProfile");
    EXPECT_EQ(ReplyName("SGetProfile"), "");
}

TEST(Messages, DamagedMessagesArentRead) {
    // 08 2A is a whole field 1 with the value 42. 12 05 then announces five bytes for field 2, but
    // only three follow.
    const std::string truncated = "\x08\x2A\x12\x05tok";
    EXPECT_FALSE(Parse("SLogin", truncated));
    EXPECT_FALSE(Parse<SLogin>(truncated));
    EXPECT_FALSE(Parse("SNothing", ""));

    SLogin reply;
    EXPECT_FALSE(ParseInto(reply, truncated));
    // Field 1 was complete before the damage, so a reader that filled the caller's message as it
    // went would leave 42 here.
    EXPECT_EQ(reply.player_id(), 0) << "a part was handed on";
}

TEST(Messages, AnEmptyReplyHasNothingToTake) {
    // No bytes are a valid message in protobuf. Reading an unset submessage gives its default
    // instance, so the chained getters below need no check for presence.
    const auto reply = Parse<SUpdateProfile>("");
    ASSERT_TRUE(reply);
    EXPECT_FALSE(reply->has_profile());
    EXPECT_EQ(reply->profile().version(), 0);
    EXPECT_EQ(Parse<SLogin>("")->region().time_zone(), "");
}

TEST(Messages, ABrokenTextDoesNotKeepTheOthersFromBeingRead) {
    // FF can't occur in UTF-8, and a proto3 string field with such a byte makes the whole message
    // unreadable. Encode therefore puts U+FFFD, the bytes EF BF BD, in its place. The broken text
    // stands in a plain field, a map's key and value and a repeated field, as each has to be
    // reached.
    const std::string broken = "Pixel\xFF";
    const std::string mended = "Pixel\xEF\xBF\xBD";

    CSendEvents backlog;
    BiEvent& event = *backlog.add_bi_events();
    event.mutable_common()->set_device_model(broken);
    event.mutable_common()->set_device_language("Español");
    (*event.mutable_common()->mutable_common_extras())[broken] = broken;
    event.set_payload(broken);  // bytes, not a text
    SGetTestGroups groups;
    groups.add_group_ids("a");
    groups.add_group_ids(broken);

    const auto read = Parse<CSendEvents>(Encode(backlog));
    ASSERT_TRUE(read);
    const BiEvent& stored = read->bi_events(0);
    EXPECT_EQ(stored.common().device_model(), mended);
    EXPECT_EQ(stored.common().device_language(), "Español");
    EXPECT_EQ(stored.common().common_extras().at(mended), mended);
    EXPECT_EQ(stored.payload(), broken);
    EXPECT_EQ(Parse<SGetTestGroups>(Encode(groups))->group_ids(1), mended);
    // The mending must work on a copy or on the output, as the caller's message keeps its byte.
    EXPECT_EQ(event.common().device_model(), broken) << "writing changed the message";
}

TEST(Messages, EqualMessagesGiveEqualBytesWhateverTheOrderOfTheirMaps) {
    // Protobuf doesn't promise an order for map entries, so both the hash and the bytes have to be
    // made independent of it. Fifty entries put in from opposite ends make an accidental match
    // unlikely.
    SLogin forwards, backwards;
    for (int i = 0; i != 50; ++i) {
        (*forwards.mutable_abtests())[std::to_string(i)] = "x";
        (*backwards.mutable_abtests())[std::to_string(49 - i)] = "x";
    }
    EXPECT_TRUE(Equal(forwards, backwards));
    EXPECT_EQ(Hash(forwards), Hash(backwards));
    EXPECT_EQ(Encode(forwards), Encode(backwards));

    const OwnedMessage copy = Clone(forwards);
    EXPECT_TRUE(Equal(*copy, forwards));
    forwards.mutable_region()->set_city("Oslo");
    EXPECT_FALSE(Equal(*copy, forwards));

    EXPECT_FALSE(Equal(CGetActivities(), SSendEvents())) << "of two types";
    // 78 01 is field 15 with the value 1, which the type doesn't know. It is kept when read, and
    // so counts as a difference.
    EXPECT_FALSE(Equal(*Parse<CGetActivities>("\x78\x01"), CGetActivities())) << "with an unknown field";
}

TEST(Messages, AValueGoesIntoTheFieldOfItsType) {
    BiEventAshvane event;
    BiEventAshvane::Common common;
    common.set_usergroupad(3);
    BiEventAshvane::GameEvent milestone;
    milestone.set_data(7);
    EXPECT_TRUE(SetField(event, common));
    // LevelInfo and GameEvent share the payload oneof, so setting the second clears the first.
    // Common lies outside it and survives both.
    EXPECT_TRUE(SetField(event, BiEventAshvane::LevelInfo()));
    EXPECT_TRUE(SetField(event, milestone));
    EXPECT_EQ(event.payload_case(), BiEventAshvane::kGameEvent);
    EXPECT_EQ(event.game_event().data(), 7);
    EXPECT_FALSE(event.has_level_info());
    EXPECT_EQ(event.common().usergroupad(), 3);
    EXPECT_FALSE(SetField(event, CLogin()));

    BiEventCommon purchase;
    EXPECT_TRUE(SetField(purchase, BiEventCommon::CommonMonetizationIAPEvent()));
    EXPECT_EQ(purchase.payload_case(), BiEventCommon::kCommonMonetizationIAPEvent);
}

TEST(Messages, EnumeratorsHaveCodeNames) {
    // Words are joined with a capital each, and digits stay. Some enums lose their leading words,
    // as in PLATFORM_GOOGLE, and others keep them, as in
    // GAME_EVENT_FIRST_CHALLANGE_LEVEL_TUNE_ACTIVE. A number without a name gives its digits.
    EXPECT_EQ(CodeName(PLATFORM_GOOGLE), "Google");
    EXPECT_EQ(CodeName(PLATFORM_WP8), "Wp8");
    EXPECT_EQ(CodeName(static_cast<Platform>(9)), "9");
    EXPECT_EQ(CodeName(PROFILE_VERSION_CONFLICTION_ERROR), "ProfileVersionConflictionError");
    EXPECT_EQ(CodeName(static_cast<ErrorCode>(65)), "65");
    EXPECT_EQ(CodeName(BiEventCommon::COMMON_GAME_EVENT_TYPE_LOGIN_START), "LoginStart");
    EXPECT_EQ(CodeName(BiEventAshvane::GAME_EVENT_FIRST_CHALLANGE_LEVEL_TUNE_ACTIVE),
              "GameEventFirstChallangeLevelTuneActive");
    EXPECT_EQ(CodeName(BiEventCommon::COMMON_MONETIZATION_EVENT_PLACEMENT_NONE),
              "CommonMonetizationEventPlacementNone");
    EXPECT_EQ(CodeName(BiEventCommon::MONETIZATION_AD_EVENT_PLACEMENT_R_R_REMOVE_I),
              "MonetizationAdEventPlacementRRRemoveI");
    EXPECT_EQ(CodeName(BiEventCommon::MONETIZATION_AD_EVENT_PLACEMENT_R_LEVEL_START_BOOST_2),
              "MonetizationAdEventPlacementRLevelStartBoost2");
}

TEST(Messages, TheTextFormHidesAllValues) {
    CLogin login;
    login.set_password("secret");
    EXPECT_EQ(ToString(login), "pb::JsonFormatter.ToDiagnosticString not supported on Native Platform");
}

}  // namespace

}  // namespace Halvexkit::Network::API::Protocol
