/*
 * Checks the codec layer in two ways: fixed inputs are compared with known outputs, and data is
 * sent through a function and its inverse to see that it comes back unchanged. A recurring theme
 * is how failure is reported. Damaged or foreign data yields an empty optional or false, while a
 * key of unusable length throws Error. Binary values are written as hex in the tests, turned into
 * raw strings by a local helper and back into text by Hex.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/base/Error.h"
#include "engine/codec/Base64.h"
#include "engine/codec/Ciphers.h"
#include "engine/codec/Digests.h"
#include "engine/codec/Gzip.h"
#include "engine/codec/Secrets.h"
#include "support/FreshFolder.h"

namespace Ashvane::Engine::Codec {

namespace {

// Reads two hex digits at a time, so "2b7e" becomes the bytes 0x2b and 0x7e. The result may
// contain zero bytes, which is why it is a std::string and never a C string. std::stoi throws when
// a pair does not begin with a hex digit.
std::string Bytes(std::string_view hex) {
    std::string bytes;
    for (std::size_t i = 0; i < hex.size(); i += 2)
        bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

TEST(Rc4, MatchesThePublishedVectors) {
    EXPECT_EQ(Hex(Rc4("Key", "Plaintext")), "bbf316e8d940af0ad3");
    EXPECT_EQ(Hex(Rc4("Wiki", "pedia")), "1021bf0420");
    // RC4 combines the data with its keystream by XOR, so sixteen zero bytes come out as the
    // keystream itself.
    EXPECT_EQ(Hex(Rc4(Bytes("0102030405"), std::string(16, '\0'))), "b2396305f03dc027ccc3524a0a1118a8");  // RFC 6229
    // The same XOR undoes itself, so there is no separate function for decrypting.
    EXPECT_EQ(Rc4("Key", Rc4("Key", "Attack at dawn")), "Attack at dawn");
    EXPECT_EQ(Rc4("Key", ""), "");
    // No data is fine and gives no data, but an empty key has nothing to schedule and throws.
    EXPECT_THROW(Rc4("", "x"), Error);
}

// The first blocks of the vectors in NIST SP 800-38A, followed by the padding.
TEST(Aes, MatchesThePublishedVectors) {
    // Two whole blocks of 16 bytes, so the padding has to fill a third block of its own.
    const std::string plain = Bytes("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
    const std::string vector = Bytes("000102030405060708090a0b0c0d0e0f");
    const std::string key128 = Bytes("2b7e151628aed2a6abf7158809cf4f3c");
    const std::string key256 = Bytes("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
    // Ecb chains nothing and gets an empty vector; the other modes get one of 16 bytes. Packed
    // holds 64 hex digits, the 32 bytes that the two blocks of plain turn into.
    const struct {
        AesMode Mode;
        std::string Key, Vector, Packed;
    } cases[] = {
        {AesMode::Ecb, key128, "", "3ad77bb40d7a3660a89ecaf32466ef97f5d3d58503b9699de785895a96fdbaaf"},
        {AesMode::Cbc, key256, vector, "f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d"},
        {AesMode::Cfb, key128, vector, "3b3fd92eb72dad20333449f8e83cfb4ac8a64537a0b3a93fcde3cdad9f1ce58b"},
        {AesMode::Cfb, key256, vector, "dc7e84bfda79164b7ecd8486985d386039ffed143b28b1c832113c6331e5407b"},
    };
    for (const auto& each : cases) {
        const std::string packed = AesEncrypt(each.Mode, each.Key, each.Vector, plain);
        // Only the first 32 bytes can be compared, since the block of padding behind them is not
        // in the table.
        EXPECT_EQ(Hex(packed).substr(0, 64), each.Packed);
        EXPECT_EQ(packed.size(), 48u) << "a full last block is followed by one of filling";
        EXPECT_EQ(AesDecrypt(each.Mode, each.Key, each.Vector, packed), plain);
        // Lengths on both sides of a block's edge. The padding is 16 bytes for 0 and 16, 15 bytes
        // for 1 and 17, and a single byte for 15.
        for (const std::size_t length : {0, 1, 15, 16, 17}) {
            const std::string text(length, 'x');
            EXPECT_EQ(AesDecrypt(each.Mode, each.Key, each.Vector, AesEncrypt(each.Mode, each.Key, each.Vector, text)),
                      text);
        }
    }
}

// Data that cannot be unpacked gives std::nullopt instead of an exception. The cases break the
// length of the data first and then the bytes of the padding, each of which has to be checked.
TEST(Aes, TakesOnlyWellFilledData) {
    const std::string key(16, 'k');
    std::string packed = AesEncrypt(AesMode::Ecb, key, "", "fifteen letters");
    // Fifteen letters and one byte of padding make 16 bytes; without the first, 15 are left, which
    // is not a whole block.
    EXPECT_EQ(AesDecrypt(AesMode::Ecb, key, "", packed.substr(1)), std::nullopt);
    // Even an empty text is encrypted to one block of padding, so empty data cannot be the result
    // of AesEncrypt.
    EXPECT_EQ(AesDecrypt(AesMode::Ecb, key, "", ""), std::nullopt);
    // A wrong key is noticed only because the padding comes out malformed. That is no proof of the
    // right key in general, as another key can yield valid padding by chance; with these fixed
    // inputs the outcome is the same in each run.
    EXPECT_EQ(AesDecrypt(AesMode::Ecb, std::string(16, 'j'), "", packed), std::nullopt);

    const std::string vector(16, 'v');  // in CFB mode, a flipped bit of the last block flips the same bit of the text
    packed = AesEncrypt(AesMode::Cfb, key, vector, std::string(12, 'x'));
    // Flipping the lowest bit turns a 4 into a 5. At 12 and 14 one padding byte no longer agrees
    // with the last one, and at 15 the last byte claims five bytes of padding where only four
    // stand. Checking the last byte alone would miss the first two cases.
    for (const int at : {12, 14, 15}) {  // the padding is 4, 4, 4, 4
        std::string changed = packed;
        changed[std::size_t(at)] ^= 1;
        EXPECT_EQ(AesDecrypt(AesMode::Cfb, key, vector, changed), std::nullopt) << at;
    }
    // The loop changed only copies, so the last byte still decrypts to 4, and 4 ^ 4 makes it 0.
    // Valid padding has at least one byte, so a count of 0 must be refused too.
    packed[15] ^= 4;
    EXPECT_EQ(AesDecrypt(AesMode::Cfb, key, vector, packed), std::nullopt) << "filled with nothing";
}

TEST(Aes, RefusesKeysOfTheWrongLength) {
    EXPECT_THROW(AesEncrypt(AesMode::Ecb, "short", "", "x"), Error);
    // The key of 32 bytes is a valid length here; it is the empty vector that Cbc cannot work
    // with.
    EXPECT_THROW(AesEncrypt(AesMode::Cbc, std::string(32, 'k'), "", "x"), Error);
}

TEST(Digests, MatchThePublishedVectors) {
    EXPECT_EQ(Hex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Hex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Hex(Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Hex(Md5("message digest")), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST(Digests, ReadFilesPieceByPiece) {
    const FreshFolder folder;
    const std::string path = folder / "digest";
    // An empty file, exactly 65536 bytes, and a length that is no multiple of that. Each digest of
    // a file must equal the one taken of the same content in a single call.
    for (const std::size_t size : {0, 1 << 16, 200'001}) {
        const std::string content(size, 'x');
        // The unnamed stream is destroyed at the end of this statement, which flushes and closes
        // the file before it is read back. Opening it anew also drops the content of the round
        // before.
        std::ofstream(path, std::ios::binary) << content;
        EXPECT_EQ(Md5OfFile(path), Md5(content)) << size;
    }
    std::filesystem::remove(path);
    EXPECT_EQ(Md5OfFile(path), std::nullopt);
    // On Linux a folder can be opened for reading and fails only when it is read, so a successful
    // open is not enough to go by.
    EXPECT_EQ(Md5OfFile(folder.Path()), std::nullopt) << "a folder";
}

TEST(Base64, GoesBothWays) {
    // The lengths leave one, two and no bytes over from groups of three, which gives two, one and
    // no signs of filling. The last case splits into the values 62, 63, 62, 63 and so covers both
    // signs that are neither letters nor digits.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xfb\xff\xbf", "+/+/"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    // Decoding is strict, so each text has one accepted form. "Zh==" and "Zm9=" have the right
    // shape but set bits that belong to no byte: "f" needs "Zg==", where those bits are zero. Line
    // ends, missing filling, anything behind the filling and the "-" of the URL alphabet are
    // refused as well.
    for (const char* broken : {"Zg", "Zg=", "Zg=\n", "Zm9v\n", "Z===", "====", "=", "Zh==", "Zm9=", "Zg==Zg==", "Zm-v"})
        EXPECT_EQ(FromBase64(broken), std::nullopt) << broken;
}

TEST(Gzip, GoesBothWays) {
    // Random bytes hardly shrink and a run of one letter shrinks to almost nothing, so the limit
    // of 101'000 below leaves little room beyond the 100'000 random ones.
    std::string mixed = RandomBytes(100'000);
    mixed.append(300'000, 'a');
    for (const std::string& data : {std::string(), std::string("x"), mixed}) {
        const std::string packed = Gzip(data);
        // The second argument is the most bytes that may come out. Here it is exactly the size of
        // the data, even 0 for the empty string, so the limit itself is still allowed.
        EXPECT_EQ(Gunzip(packed, data.size()), data);
        EXPECT_LE(packed.size(), 101'000u);
    }
    EXPECT_EQ(Gunzip(Gzip("one ") + Gzip("two"), 100), "one two") << "streams in a row are one";
}

TEST(Gzip, RefusesBrokenAndTooLargeData) {
    const std::string packed = Gzip(std::string(1'000'000, 'a'));
    EXPECT_TRUE(Gunzip(packed, 1'000'000));
    // Data over the limit gives nothing at all, not a shortened result. A limit of 0 means no
    // bytes rather than no limit.
    EXPECT_EQ(Gunzip(packed, 999'999), std::nullopt);
    EXPECT_EQ(Gunzip(packed, 0), std::nullopt);
    EXPECT_EQ(Gunzip(packed.substr(0, packed.size() - 1), 1'000'000), std::nullopt) << "cut short";
    EXPECT_EQ(Gunzip(packed + "x", 1'000'000), std::nullopt) << "something behind it";
    EXPECT_EQ(Gunzip("no gzip at all", 100), std::nullopt);
    EXPECT_EQ(Gunzip("", 100), std::nullopt);
    std::string changed = packed;
    // A gzip stream ends with four bytes of CRC and four of length, so size - 5 is the last byte
    // of the CRC.
    changed[packed.size() - 5] ^= 1;  // the checksum
    EXPECT_EQ(Gunzip(changed, 1'000'000), std::nullopt);
}

TEST(Secrets, GuidsAreRandomAndWellFormed) {
    const std::string guid = NewGuid();
    // The fixed 4 is the version of a random GUID, and 8, 9, a or b carries its variant bits.
    EXPECT_THAT(guid, testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    EXPECT_NE(guid, NewGuid());
}

TEST(Secrets, WipingLeavesNothingInMemory) {
    std::string secret = "a key that is longer than what a string keeps inside itself";
    // The text must be too long for the string's inner buffer, so that this points to memory on
    // the heap.
    const char* const memory = secret.data();
    const std::size_t length = secret.size();
    // Shrinking keeps the memory, so most of the secret still lies behind the new end. Wipe has to
    // clear the whole capacity and not just the three characters that are left. It also must not
    // release the memory, or the comparison below would read what the string no longer owns.
    secret.resize(3);
    Wipe(secret);
    EXPECT_TRUE(secret.empty());
    EXPECT_EQ(std::string(memory, length), std::string(length, '\0')) << "the string still holds this memory";
}

TEST(Secrets, CheckSignatures) {  // RFC 8032, test 2
    const std::string key = Bytes("3d4017c3e843895a92b70aa74d1b7ebc9c982ccf2ec4968cc0cd55f12af4660c");
    std::string signature = Bytes(
        "92a009a9f0d4cab8720e820b5f642540a2b27b5416503f8fb3762223ebdb69da"
        "085ac1e43e15996e458f3613d0f11d8c387b2eaeb4302aeeb00d291612bb0c00");
    EXPECT_TRUE(SignedWithEd25519("\x72", signature, key));
    EXPECT_FALSE(SignedWithEd25519("\x73", signature, key));
    // A signature of 63 bytes is simply not valid and gives false, while a key of the wrong length
    // throws.
    EXPECT_FALSE(SignedWithEd25519("\x72", signature.substr(1), key));
    // The signature consists of two halves of 32 bytes; byte 40 lies in the second, and a single
    // flipped bit there must be enough to fail.
    signature[40] ^= 1;
    EXPECT_FALSE(SignedWithEd25519("\x72", signature, key));
    EXPECT_THROW(SignedWithEd25519("\x72", signature, "no key"), Error);
}

}  // namespace

}  // namespace Ashvane::Engine::Codec
