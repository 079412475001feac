#include "engine/patch/PatchRuntime.h"

#include <dlfcn.h>
#include <sys/mman.h>
#include <unistd.h>

#include <memory>

#include "engine/base/Error.h"
#include "engine/codec/Secrets.h"
#include "engine/patch/PatchFile.h"
#include "engine/patch/Replacements.h"

namespace Ashvane::Engine {

namespace {

struct Close {
    bool Keeps = false;  // true: the library is never closed, because its functions are in use
    void operator()(void* library) const {
        if (!Keeps) dlclose(library);
    }
};
using Library = std::unique_ptr<void, Close>;

Library Open(const char* path) {
    Library library(dlopen(path, RTLD_NOW | RTLD_LOCAL));
    if (library == nullptr) throw Error(std::string("the patch doesn't fit the program: ") + dlerror());
    return library;
}

// Loads from memory, so that the file can't be replaced between the check and the load.
Library OpenBytes(std::string_view bytes) {
    const int file = memfd_create("patch", MFD_CLOEXEC);
    if (file < 0) throw Error("there is no memory for the patch");
    const std::unique_ptr<const int, void (*)(const int*)> closer(&file, [](const int* opened) { close(*opened); });
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written <= 0) throw Error("there is no memory for the patch");
        bytes.remove_prefix(std::size_t(written));
    }
    return Open(("/proc/self/fd/" + std::to_string(file)).c_str());
}

// What tools/build_patch writes down for each function. The last entry is empty.
struct Replaced {
    void *Original, *Replacement;
};

}  // namespace

void PatchRuntime::Load(std::string_view patch) const {
    const PatchFile file(patch);
    if (file.BuildId != OwnBuildId()) throw Error("the patch is for another build");
    if (m_PublicKey.empty() || !Codec::SignedWithEd25519(file.Signed, file.Signature, m_PublicKey)) {
        throw Error("the patch isn't signed by the makers of this build");
    }
    Library patched = OpenBytes(file.SharedObject);
    const auto* next = static_cast<const Replaced*>(dlsym(patched.get(), "AshvanePatchedFunctions"));
    if (next == nullptr) throw Error("the patch has no list of functions");
    Replacements replacements;
    for (; next->Original != nullptr; next++) replacements.Add(next->Original, next->Replacement);
    replacements.Apply();
    patched.get_deleter().Keeps = true;
}

}  // namespace Ashvane::Engine
