#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <string>

#include "data/archive/ArchiveReader.h"
#include "data/archive/ArchiveWriter.h"
#include "data/archive/DescribeArchive.h"
#include "engine/base/Error.h"

namespace {

std::string Encode(const Arhive::ArchiveData& archive) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(archive);
    return writer.Take();
}

}  // namespace

// Any bytes are read or refused, without reading past their end. An archive that was read stays the same when it is
// written and read again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    Arhive::ArchiveData archive, again;
    try {
        Arhive::ArchiveReader(bytes).Unmarshal(archive);
    } catch (const Ashvane::Engine::Error&) {
        return 0;
    }
    const std::string written = Encode(archive);
    Arhive::ArchiveReader(written).Unmarshal(again);
    if (Encode(again) != written) std::abort();
    return 0;
}
