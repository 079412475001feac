/*
 * Encrypts and decrypts strings, RC4 with its own code and AES through OpenSSL. Both AES
 * directions share one helper that handles only whole blocks; its callers add the padding before
 * it or check and remove it after it. That split decides how failures show: bad length or padding
 * of encrypted data gives none, while an unusable key or vector size or a failing OpenSSL call
 * throws. No state outlives a call.
 */
#include "engine/codec/Ciphers.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include <array>
#include <memory>
#include <numeric>
#include <utility>

#include "engine/base/Error.h"
#include "engine/codec/Bytes.h"

namespace Ashvane::Engine::Codec {

namespace {

constexpr std::size_t Block = 16;

// Throws for other key sizes. The 128 in the names of the CFB ciphers is the width of the
// feedback, so it stays the same for longer keys.
const EVP_CIPHER* CipherFor(AesMode mode, std::size_t keyBytes) {
    switch (keyBytes) {
        case 16:
            return mode == AesMode::Ecb   ? EVP_aes_128_ecb()
                   : mode == AesMode::Cbc ? EVP_aes_128_cbc()
                                          : EVP_aes_128_cfb128();
        case 24:
            return mode == AesMode::Ecb   ? EVP_aes_192_ecb()
                   : mode == AesMode::Cbc ? EVP_aes_192_cbc()
                                          : EVP_aes_192_cfb128();
        case 32:
            return mode == AesMode::Ecb   ? EVP_aes_256_ecb()
                   : mode == AesMode::Cbc ? EVP_aes_256_cbc()
                                          : EVP_aes_256_cfb128();
        default:
            throw Error(fmt::format("an AES key has 16, 24 or 32 bytes, not {}", keyBytes));
    }
}

// Without padding: `data` must be whole blocks.
std::string Aes(bool encrypt, AesMode mode, std::string_view key, std::string_view vector, std::string_view data) {
    // OpenSSL gets the vector as a bare pointer and reads a whole block from it, so the size must
    // be checked here.
    if (vector.size() != (mode == AesMode::Ecb ? 0 : Block))
        throw Error(fmt::format("the start vector of an AES cipher has {} bytes", vector.size()));
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(data.size(), '\0');
    int written = 0;
    // The chain stops at the first failure. Padding must be off before the update: otherwise
    // decryption holds back the last block, and `written` falls short of the data's size. With
    // whole blocks nothing is left over, so no final call is needed.
    const bool done =
        context != nullptr &&
        EVP_CipherInit_ex(context.get(), CipherFor(mode, key.size()), nullptr, Unsigned(key),
                          vector.empty() ? nullptr : Unsigned(vector), encrypt) == 1 &&
        EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1 &&
        EVP_CipherUpdate(context.get(), Unsigned(result), &written, Unsigned(data), int(data.size())) == 1;
    if (!done || std::size_t(written) != data.size()) throw Error("the AES cipher failed");
    return result;
}

// Needs at least one block of data. The range is tested first, so that `substr` can't start before
// the beginning. An end of 03 03 03 passes, 02 03 03 doesn't.
bool WellFilled(std::string_view data) {
    const auto fill = static_cast<unsigned char>(data.back());
    return fill >= 1 && fill <= Block && data.substr(data.size() - fill).find_first_not_of(data.back()) == data.npos;
}

}  // namespace

std::string Rc4(std::string_view key, std::string_view data) {
    if (key.empty()) throw Error("RC4 needs a key");
    std::array<unsigned char, 256> state{};
    std::iota(state.begin(), state.end(), static_cast<unsigned char>(0));
    // The key is repeated until it has served all 256 steps, so bytes after its 256th have no
    // effect.
    for (unsigned i = 0, j = 0; i < 256; i++) {
        j = (j + state[i] + static_cast<unsigned char>(key[i % key.size()])) % 256;
        std::swap(state[i], state[j]);
    }
    std::string result(data);
    unsigned i = 0, j = 0;
    for (char& byte : result) {
        i = (i + 1) % 256;
        j = (j + state[i]) % 256;
        std::swap(state[i], state[j]);
        // XOR with the same key stream undoes itself, which is why one function serves both
        // directions.
        byte = char(byte ^ state[(state[i] + state[j]) % 256]);
    }
    return result;
}

std::string AesEncrypt(AesMode mode, std::string_view key, std::string_view vector, std::string_view data) {
    // 20 bytes get 12 bytes of value 12; 16 bytes get 16 of value 16. There is at least one, so
    // decryption can rely on the last byte.
    const std::size_t fill = Block - data.size() % Block;  // PKCS #7: whole blocks get another block of padding
    std::string filled(data);
    filled.append(fill, char(fill));
    return Aes(true, mode, key, vector, filled);
}

std::optional<std::string> AesDecrypt(AesMode mode, std::string_view key, std::string_view vector,
                                      std::string_view data) {
    // Encryption gives at least one block, so empty data is wrong too, and WellFilled couldn't
    // read its last byte.
    if (data.empty() || data.size() % Block != 0) return std::nullopt;
    std::string result = Aes(false, mode, key, vector, data);
    if (!WellFilled(result)) return std::nullopt;
    // At most 16 bytes go. A block of nothing but padding gives an empty string, which is not the
    // same as none.
    result.resize(result.size() - static_cast<unsigned char>(result.back()));
    return result;
}

}  // namespace Ashvane::Engine::Codec
