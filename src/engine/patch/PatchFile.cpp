#include "engine/patch/PatchFile.h"

#include <elf.h>
#include <link.h>

#include <cstring>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Ashvane::Engine {

namespace {

constexpr std::size_t FormatLength = 4, BuildIdLength = 20, SignatureLength = 64;
constexpr std::size_t HeaderLength = FormatLength + BuildIdLength + SignatureLength;

// Finds the build id among ELF notes. A note is three 32-bit numbers, then name and content, each padded to 4 bytes.
std::string BuildIdAmong(std::string_view notes) {
    const auto filled = [](std::size_t length) { return (length + 3) & ~std::size_t(3); };
    while (notes.size() > sizeof(ElfW(Nhdr))) {
        ElfW(Nhdr) note;
        std::memcpy(&note, notes.data(), sizeof(note));
        const std::size_t content = sizeof(note) + filled(note.n_namesz);
        if (content + note.n_descsz > notes.size()) break;
        if (note.n_type == NT_GNU_BUILD_ID) return std::string(notes.substr(content, note.n_descsz));
        notes.remove_prefix(std::min(content + filled(note.n_descsz), notes.size()));
    }
    return {};
}

int TakeBuildId(dl_phdr_info* program, std::size_t, void* into) {
    auto& id = *static_cast<std::string*>(into);
    for (int i = 0; i < program->dlpi_phnum && id.empty(); i++) {
        const ElfW(Phdr)& part = program->dlpi_phdr[i];
        if (part.p_type != PT_NOTE) continue;
        id = BuildIdAmong({reinterpret_cast<const char*>(program->dlpi_addr + part.p_vaddr), part.p_memsz});
    }
    return 1;  // stops the iteration: the program itself comes first, the libraries aren't needed
}

}  // namespace

PatchFile::PatchFile(std::string_view bytes) {
    if (bytes.size() <= HeaderLength) throw Error("the patch is cut off");
    std::uint32_t format = 0;
    for (std::size_t i = 0; i < FormatLength; i++) format |= std::uint32_t(std::uint8_t(bytes[i])) << (8 * i);
    if (format != OurFormat) throw Error(Format("the patch has format {0}, this build reads {1}", format, OurFormat));
    BuildId = bytes.substr(FormatLength, BuildIdLength);
    Signature = bytes.substr(FormatLength + BuildIdLength, SignatureLength);
    SharedObject = bytes.substr(HeaderLength);
    Signed = std::string(bytes.substr(0, FormatLength + BuildIdLength)).append(SharedObject);
}

std::string OwnBuildId() {
    std::string id;
    dl_iterate_phdr(TakeBuildId, &id);
    return id;
}

}  // namespace Ashvane::Engine
