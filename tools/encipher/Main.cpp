// encipher TEXT SETTINGS OUT: writes the text under the settings' "m_PluginsConfigKey".
#include <iostream>
#include <stdexcept>

#include "engine/base/PerWorld.h"
#include "engine/codec/Base64.h"
#include "engine/codec/Ciphers.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/files/Files.h"

using namespace Ashvane::Engine;

namespace {

std::string ReadFile(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(path + ": the file is missing or can't be read");
    return std::move(*bytes);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const WorldState state;
        if (count != 4) throw std::runtime_error("encipher TEXT SETTINGS OUT");
        Faults faults;
        const Json settings = Json::Parse(ReadFile(arguments[2]), arguments[2], faults);
        const std::string key = settings["m_PluginsConfigKey"].ValueText();
        if (key.size() != 16) throw std::runtime_error("m_PluginsConfigKey isn't 16 characters long");
        const std::string cipher = Codec::AesEncrypt(Codec::AesMode::Ecb, key, {}, ReadFile(arguments[1]));
        const Files::Outcome written = Files::Write(arguments[3], Codec::ToBase64(cipher) + "\n");
        if (!written.Good) throw std::runtime_error(written.Text);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
