#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Files {

// Resources are built in; those that the build makes lie in a folder of their own. Streaming holds files that come with
// the game, to be read by whoever knows them.
enum class Folder { Persistent, Streaming, Resources, MadeResources, Content, Temporary };

// How a write went.
struct Outcome {
    static constexpr int NoSpaceLeft = static_cast<int>(0x80070070);  // callers test for exactly this

    bool Good = true;
    bool Plain = false;  // the disk failed or is full; not a missing file, a missing right or a wrong name
    int ResultCode = 0;  // NoSpaceLeft, else the system's own error number
    std::string Text;
};

void SetFolder(Folder folder, std::string path);  // by the app, and by tests: a fresh folder

// Names come from downloaded documents too: one that is empty, absolute or holds "..", ":" or a NUL gives "".
std::string Path(Folder folder, std::string_view relative);

std::optional<std::string> Read(const std::string& path);  // whole file, none when missing

// Names that end so belong to files that are being written, and will take the place of those without it.
inline constexpr std::string_view ReplacementSuffix = ".new";

// The old file or the new one is there afterwards, never half of it, even when the power fails.
// These three make missing folders. Any thread may call.
[[nodiscard]] Outcome Write(const std::string& path, std::string_view bytes);
[[nodiscard]] Outcome Copy(const std::string& from, const std::string& to);

// All of the bytes or none; whoever else appends to the same file at this moment must wait.
[[nodiscard]] Outcome Append(const std::string& path, std::string_view bytes);

// As safe as a write. Into a folder that is there, on the same disk.
[[nodiscard]] Outcome Move(const std::string& from, const std::string& to);

}  // namespace Ashvane::Engine::Files
