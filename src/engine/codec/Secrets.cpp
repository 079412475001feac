/*
 * Makes random bytes and GUIDs, erases strings and checks Ed25519 signatures, with OpenSSL doing
 * the cryptography. The functions share no state of their own.
 */
#include "engine/codec/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>

#include "engine/base/Error.h"
#include "engine/codec/Bytes.h"
#include "engine/codec/Digests.h"

namespace Ashvane::Engine::Codec {

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Unsigned(bytes), int(count)) != 1) throw Error("this machine has no random bytes");
    return bytes;
}

std::string NewGuid() {
    std::string bytes = RandomBytes(16);
    bytes[6] = char((bytes[6] & 0x0F) | 0x40);  // version 4: random
    // The variant: the top two bits become 10, so this digit of the text is 8, 9, a or b.
    bytes[8] = char((bytes[8] & 0x3F) | 0x80);
    std::string text = Hex(bytes);
    // The positions count the dashes already inserted, so they must stay in ascending order.
    for (const std::size_t dash : {8, 13, 18, 23}) text.insert(dash, 1, '-');
    return text;
}

void Wipe(std::string& secret) {
    // Also overwrites the unused capacity, which may hold a part of an older, longer value.
    secret.resize(secret.capacity());
    // The compiler may drop a plain memset of memory that isn't read again, but not this call.
    OPENSSL_cleanse(secret.data(), secret.size());
    secret.clear();
}

bool SignedWithEd25519(std::string_view data, std::string_view signature, std::string_view publicKey) {
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, Unsigned(publicKey), publicKey.size()), EVP_PKEY_free);
    // An unusable key throws, whereas a signature that doesn't match gives false.
    if (key == nullptr) throw Error("this is no public key");
    const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // No digest is named, since Ed25519 does its own hashing and takes the data in one call.
    return context != nullptr && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), Unsigned(signature), signature.size(), Unsigned(data), data.size()) == 1;
}

}  // namespace Ashvane::Engine::Codec
