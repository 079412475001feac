#include "engine/assets/BundleFile.h"
#include "engine/base/PerWorld.h"

// For any bytes, each file that a bundle names lies within the bundle.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace Ashvane::Engine;
    const WorldState world;
    Faults faults;
    const BundleFile bundle =
        BundleFile::Read(std::string(reinterpret_cast<const char*>(data), size), "fuzz.ab", faults);
    for (const BundleFile::Entry& entry : bundle.Entries) {
        if (bundle.BytesOf(entry).size() != entry.Size) __builtin_trap();
    }
    return 0;
}
