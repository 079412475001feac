#include "engine/patch/Replacements.h"

#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdint>
#include <cstring>
#include <string>

#include "engine/base/Error.h"

// The linker's list of all function entries with room for a jump. The symbols are nullptr when no such code is linked.
extern "C" {
extern void* const __start___patchable_function_entries[] __attribute__((weak, visibility("hidden")));
extern void* const __stop___patchable_function_entries[] __attribute__((weak, visibility("hidden")));
}

namespace Ashvane::Engine {

namespace {

constexpr std::size_t JumpLength = 16;

// An absolute jump to the address that follows it.
std::array<char, JumpLength> JumpTo(void* target) {
#if defined(__x86_64__)
    std::array<char, JumpLength> code{'\xFF', '\x25', 0, 0, 0, 0};  // jmp [rip]
    std::memcpy(code.data() + 6, static_cast<const void*>(&target), sizeof(target));
#elif defined(__aarch64__)
    constexpr std::uint32_t instructions[] = {0x58000050, 0xD61F0200};  // ldr x16, #8; br x16
    std::array<char, JumpLength> code{};
    std::memcpy(code.data(), instructions, sizeof(instructions));
    std::memcpy(code.data() + sizeof(instructions), static_cast<const void*>(&target), sizeof(target));
#else
#error "No jump is known for this processor"
#endif
    return code;
}

// The thread sanitizer has no shadow memory for code and would crash when it checks this write.
[[clang::no_sanitize("thread")]] void PutJump(char* entry, void* target) {
    const auto code = JumpTo(target);
    std::memcpy(entry, code.data(), code.size());
    __builtin___clear_cache(entry, entry + code.size());
}

// Makes code writable while a jump is written. It stays executable, since this function may be on the same page.
class OpenedCode {
public:
    explicit OpenedCode(char* entry) {
        const auto page = std::uintptr_t(sysconf(_SC_PAGESIZE));
        const auto from = reinterpret_cast<std::uintptr_t>(entry) & ~(page - 1);
        m_From = reinterpret_cast<void*>(from);
        m_Length = reinterpret_cast<std::uintptr_t>(entry) + JumpLength - from;
        if (mprotect(m_From, m_Length, PROT_READ | PROT_WRITE | PROT_EXEC) != 0) {
            throw Error(std::string("the program's code can't be changed: ") + std::strerror(errno));
        }
    }
    ~OpenedCode() { mprotect(m_From, m_Length, PROT_READ | PROT_EXEC); }
    OpenedCode(const OpenedCode&) = delete;
    OpenedCode& operator=(const OpenedCode&) = delete;

private:
    void* m_From;
    std::size_t m_Length;
};

}  // namespace

void Replacements::Add(void* original, void* replacement) {
    const auto* const end = __stop___patchable_function_entries;
    if (std::find(__start___patchable_function_entries, end, original) == end) {
        throw Error("a function of the patch has no room for a jump in the program");
    }
    m_Jumps.push_back({static_cast<char*>(original), replacement});
}

void Replacements::Apply() {
    // Tries all pages first, so that a failure changes nothing.
    for (const Jump& jump : m_Jumps) OpenedCode test(jump.From);
    for (const Jump& jump : m_Jumps) {
        const OpenedCode opened(jump.From);
        PutJump(jump.From, jump.To);
    }
}

}  // namespace Ashvane::Engine
