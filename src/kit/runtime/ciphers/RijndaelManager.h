#pragma once

#include <string>
#include <string_view>

#include "engine/base/Error.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Thrown for bytes that weren't encrypted with this cipher and key.
class BrokenCipherText : public Engine::Error {
public:
    BrokenCipherText() : Error("the bytes can't be deciphered") {}
};

// Encrypts the values that the kit stores on this device, with AES-256 in CBC mode. Stored values can only be read with
// the key and initialisation vector that they were written with.
class RijndaelManager : public Manager<RijndaelManager> {
public:
    std::string RijndaelKey;  // 32 bytes
    std::string RijndaelIV;   // 16 bytes

    std::string EncryptStringToBytes(std::string_view text) const;     // throws for an empty text
    std::string DecryptStringFromBytes(std::string_view bytes) const;  // throws BrokenCipherText, and for an empty text

protected:
    void InitImmediately() override;  // reads the deployment's key and initialisation vector

private:
    void Check(std::string_view argument) const;
};

}  // namespace Halvexkit
