/*
 * Checks the kit's ciphers and digests, and the storage of encrypted texts in the settings.
 * AESUtils takes its key from the settings given to the KitWorld, so each test needs a world with
 * the key it wants.
 */
#include <gtest/gtest.h>

#include "KitWorld.h"
#include "engine/codec/Digests.h"
#include "engine/files/Settings.h"
#include "kit/runtime/ciphers/AESUtils.h"
#include "kit/runtime/ciphers/RijndaelManager.h"
#include "kit/runtime/ciphers/Sha1.h"
#include "kit/runtime/helpers/StorageUtils.h"

namespace Halvexkit {

namespace {

// Sixteen characters, the length of an AES-128 key.
const std::string WithAesKey = R"({ "m_AesKey": "0123456789abcdef" })";

TEST(Aes, MessagesDifferAndReadBack) {
    const KitWorld world(WithAesKey);
    for (const std::string text : {"", "a", "sixteen letters!", "Götter 🐈"}) {
        const std::string one = AESUtils::AESEncrypt(text).value(), other = AESUtils::AESEncrypt(text).value();
        EXPECT_NE(one, other);
        // A message is 16 bytes longer than its padded text. Padding is always added: an empty
        // text gives 32 bytes, and one of exactly 16 gives 48.
        EXPECT_EQ(one.size(), 16 + (text.size() / 16 + 1) * 16);
        EXPECT_EQ(AESUtils::AESDecrypt(one), text);
        EXPECT_EQ(AESUtils::AESDecryptBytes(other), text);
    }
}

TEST(Aes, DamagedMessagesGiveNothing) {
    std::string message;
    {
        const KitWorld world(R"({ "m_AesKey": "another key 1234" })");
        message = AESUtils::AESEncrypt("text").value();
    }
    const KitWorld world(WithAesKey);
    EXPECT_FALSE(AESUtils::AESDecrypt(message));
    // Of the 20 bytes, only 4 are left after the first 16, which isn't a whole block. Fewer than
    // 16 bytes in all throw instead.
    EXPECT_FALSE(AESUtils::AESDecrypt(AESUtils::AESEncrypt("text")->substr(0, 20)));
    EXPECT_THROW(AESUtils::AESDecrypt("short"), Engine::Error);
}

TEST(Aes, NeedsAKeyOfTheRightLength) {
    {
        const KitWorld world("{}");
        EXPECT_THROW(AESUtils::AESEncrypt("text"), Engine::Error);
    }
    // A missing key throws, but one of the wrong length gives no value and a log line, which must
    // not contain the key.
    const KitWorld world(R"({ "m_AesKey": "seven77" })");
    EXPECT_FALSE(AESUtils::AESEncrypt("text"));
    EXPECT_TRUE(world.Logged("AES"));
    EXPECT_FALSE(world.Logged("seven77"));
}

TEST(Digest, OfATextAsBase64AndInHexadecimal) {
    // Both are the same 20 bytes: A9 99 3E begins the one and is "qZk+" in the other.
    EXPECT_EQ(Sha1::HashEx("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Sha1::Hash("abc"), "qZk+NkcGgWq6PiVxeFDCbJzQ2J0=");
}

TEST(StoredTexts, AreUnreadableToOthersAndReadBack) {
    const KitWorld world;
    // The expected bytes are fixed because texts that are already stored have to stay readable.
    // Equal texts give equal bytes here, unlike with AESUtils.
    EXPECT_EQ(Engine::Codec::Hex(RijndaelManager::Instance().EncryptStringToBytes("ad/config")),
              "33e368736e424b4182193e89af14b8a7");
    Utils::SaveToLocal("ad/config", "{\"limit\":3}");
    EXPECT_EQ(Engine::Settings::Text("ad/config").find("limit"), std::string::npos);
    EXPECT_EQ(Utils::ReadFromLocal("ad/config", ""), "{\"limit\":3}");
    EXPECT_EQ(Utils::ReadFromLocal("ad/global", "default"), "default");
    EXPECT_THROW(Utils::SaveToLocal("ad/config", ""), Engine::Error);
}

TEST(StoredTexts, ADamagedOneReadsAsMissing) {
    const KitWorld world;
    for (const char* damaged : {"no Base64!", "c2l4dGVlbiBsZXR0ZXJzIQ==", "YWJj", ""}) {
        // Written straight to the settings, past the encryption. The log may name the entry but
        // not quote its content.
        Engine::Settings::SetText("ad/config", damaged);
        EXPECT_EQ(Utils::ReadFromLocal("ad/config", "default"), "default") << damaged;
    }
    EXPECT_TRUE(world.Logged("ad/config"));
    EXPECT_FALSE(world.Logged("c2l4"));
}

}  // namespace

}  // namespace Halvexkit
