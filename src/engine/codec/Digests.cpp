/*
 * Computes digests with OpenSSL and turns bytes into hex text. Every digest is made by one small
 * class: it is started by the constructor, fed any number of times and ended once. Strings are fed
 * whole, files in pieces, so that a large file needs no more memory than a small one.
 */
#include "engine/codec/Digests.h"

#include <openssl/evp.h>

#include <array>
#include <fstream>
#include <memory>

#include "engine/base/Error.h"
#include "engine/codec/Bytes.h"

namespace Ashvane::Engine::Codec {

namespace {

class Digest {
public:
    explicit Digest(const EVP_MD* kind) : m_Context(EVP_MD_CTX_new(), EVP_MD_CTX_free) {
        Check(m_Context != nullptr && EVP_DigestInit_ex(m_Context.get(), kind, nullptr) == 1);
    }

    void Add(std::string_view data) { Check(EVP_DigestUpdate(m_Context.get(), data.data(), data.size()) == 1); }

    // To be called once, as the last step: OpenSSL takes no more data after the final call. The
    // buffer has room for the largest digest and is then cut to the real size.
    std::string End() {
        std::string result(EVP_MAX_MD_SIZE, '\0');
        unsigned size = 0;
        Check(EVP_DigestFinal_ex(m_Context.get(), Unsigned(result), &size) == 1);
        result.resize(size);
        return result;
    }

private:
    static void Check(bool done) {
        if (!done) throw Error("a digest can't be made");
    }

    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> m_Context;
};

std::string Whole(const EVP_MD* kind, std::string_view data) {
    Digest digest(kind);
    digest.Add(data);
    return digest.End();
}

}  // namespace

std::string Sha1(std::string_view data) { return Whole(EVP_sha1(), data); }

std::string Sha256(std::string_view data) { return Whole(EVP_sha256(), data); }

std::string Md5(std::string_view data) { return Whole(EVP_md5(), data); }

std::optional<std::string> Md5OfFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    Digest digest(EVP_md5());
    std::array<char, 1 << 16> piece;
    do {
        file.read(piece.data(), piece.size());
        // The last read usually falls short and sets the fail state, yet its bytes count: 70000
        // bytes come as 65536 and 4464. Hence the test after adding.
        digest.Add({piece.data(), std::size_t(file.gcount())});
    } while (file);
    // The loop also ends on a read error, and a digest of half a file must not pass for the whole.
    if (!file.eof() || file.bad()) return std::nullopt;
    return digest.End();
}

std::string Hex(std::string_view bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char byte : bytes) {
        // Without the cast, bytes from 0x80 up could be negative and index outside the digits.
        text += digits[static_cast<unsigned char>(byte) >> 4];
        text += digits[static_cast<unsigned char>(byte) & 15];
    }
    return text;
}

}  // namespace Ashvane::Engine::Codec
