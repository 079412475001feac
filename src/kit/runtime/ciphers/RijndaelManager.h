#pragma once

#include <string>
#include <string_view>

#include "engine/base/Error.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Thrown for bytes that weren't enciphered by this cipher under this key.
class BrokenCipherText : public Engine::Error {
public:
    BrokenCipherText() : Error("the bytes can't be deciphered") {}
};

// The cipher of what the kit stores on this device: AES-256 in CBC mode. The pair of key and vector must stay the same
// for as long as stored values are to be read.
class RijndaelManager : public Manager<RijndaelManager> {
public:
    std::string RijndaelKey;  // 32 bytes
    std::string RijndaelIV;   // 16 bytes

    std::string EncryptStringToBytes(std::string_view text) const;     // throws for an empty text
    std::string DecryptStringFromBytes(std::string_view bytes) const;  // throws BrokenCipherText, or for no bytes

protected:
    void InitImmediately() override;  // takes the deployment's pair

private:
    void Check(std::string_view argument) const;
};

}  // namespace Halvexkit
