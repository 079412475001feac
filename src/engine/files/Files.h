#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Files {

// Persistent holds the player's own files, which other users of the machine can't read. Resources are built in;
// MadeResources are those that the build generates. Streaming holds files that ship with the game and are read by path.
enum class Folder { Persistent, Streaming, Resources, MadeResources, Content, Temporary };

// Result of a write.
struct Outcome {
    static constexpr int NoSpaceLeft = static_cast<int>(0x80070070);  // callers compare with exactly this value

    bool Good = true;
    bool Plain = false;  // an I/O error or a full disk, not a missing file, a missing permission or a bad path
    int ResultCode = 0;  // NoSpaceLeft, else the system's own error number
    std::string Text;
};

void SetFolder(Folder folder, std::string path);  // called at the start of the app; tests set a fresh folder

// "" when `relative` is empty, absolute or contains "..", ":" or a NUL: names may come from downloaded documents.
std::string Path(Folder folder, std::string_view relative);
bool Holds(Folder folder, std::string_view path);

// False only when there is no such file. Also true in a folder that can't be entered, and below a link whose disk isn't
// mounted.
bool MayExist(const std::string& path);

// Result of reading a whole file.
struct ReadOutcome {
    std::optional<std::string> Bytes;  // none when the file is missing or can't be read
    // Why the file can't be read; "" when it was read or is missing. Such a file may be whole and readable tomorrow, so
    // its owner must neither replace nor rename it.
    std::string Trouble;
};
ReadOutcome TryRead(const std::string& path);
std::optional<std::string> Read(const std::string& path);  // only the bytes; trouble is logged

// Suffix of files that are being written. A finished file is renamed to its name without the suffix.
inline constexpr std::string_view ReplacementSuffix = ".new";

// Atomic: afterwards the path has the old content or the new, never a part of it, even after a power failure. Write,
// Copy and Append create missing folders. Any thread may call.
[[nodiscard]] Outcome Write(const std::string& path, std::string_view bytes);
[[nodiscard]] Outcome Copy(const std::string& from, const std::string& to);
// Whether `Write` would find room for so many bytes now. Leaves the path as it is.
[[nodiscard]] Outcome TryWrite(const std::string& path, std::size_t size);

// Appends all bytes or none. The caller makes sure that nothing else appends to the same file at the same time.
[[nodiscard]] Outcome Append(const std::string& path, std::string_view bytes);

// Atomic like Write. The target folder must exist and be on the same disk.
[[nodiscard]] Outcome Move(const std::string& from, const std::string& to);

}  // namespace Ashvane::Engine::Files
