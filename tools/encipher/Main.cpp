// encipher CONTENT OUT: encrypts the settings of the outside services, with their keys, into the file that the game
// reads.
#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "plugins/settings/EncryptDecrypt.h"

using namespace Ashvane::Engine;

namespace {

// A deployment can name its own file in HALVEXKIT_PLUGINS, or as plugins.local.json.
std::string ServicesFile(const std::string& content) {
    const char* const named = std::getenv("HALVEXKIT_PLUGINS");
    if (named != nullptr && *named != 0) return named;
    const std::string own = content + "/plugins.local.json";
    return std::filesystem::exists(own) ? own : content + "/plugins.json";
}

void Encipher(const std::string& content, const std::string& out) {
    Files::SetFolder(Files::Folder::Resources, content + "/resources");  // the encryption key is stored there
    const std::string file = ServicesFile(content);
    const auto enciphered = Plexor::EncryptDecrypt::Encrypt(Files::Read(file).value_or(""));
    if (!enciphered) throw Error(file + ": the file is missing or empty");
    if (Files::Read(out) == *enciphered) return;
    const Files::Outcome written = Files::Write(out, *enciphered);
    if (!written.Good) throw Error(written.Text);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const WorldState state;
        if (count != 3) throw Error("encipher CONTENT OUT");
        Encipher(arguments[1], arguments[2]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
