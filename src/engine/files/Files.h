#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Files {

enum class Place { Persistent, Streaming, Resources, Content, Temporary };

// How a write went. A full disk is a plain failure, with the code that callers test for.
struct Outcome {
    static constexpr int NoSpaceLeft = static_cast<int>(0x80070070);

    bool Good = true, Plain = false;
    int ResultCode = 0;
    std::string Text;
};

void SetPlace(Place place, std::string folder);  // by the app, and by tests: a fresh folder

// Names come from downloaded documents too: one that is empty, absolute or holds "..", ":" or a NUL gives "".
std::string Path(Place place, std::string_view relative);

std::optional<std::string> Read(const std::string& path);  // whole file, none when missing

// The old file or the new one is there afterwards, never half of it. Missing folders are made.
[[nodiscard]] Outcome Write(const std::string& path, std::string_view bytes);
[[nodiscard]] Outcome Copy(const std::string& from, const std::string& to);

}  // namespace Ashvane::Engine::Files
