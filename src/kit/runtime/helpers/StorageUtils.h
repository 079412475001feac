#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Machine.h"
#include "engine/files/Files.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit::Utils {

// Encrypted texts in the stored settings; see `RijndaelManager`.
void SaveToLocal(std::string_view key, const std::string& text);  // throws for an empty text
// Returns the default when no text is stored, or when it can't be decrypted.
std::string ReadFromLocal(std::string_view key, const std::string& defaultText);

bool IsDiskFull(const Engine::Files::Outcome& outcome);

// Downloads a text. Blocks the caller for up to 15 seconds. None when the download has failed.
[[nodiscard]] std::optional<std::string> WWWLoadText(const std::string& url);

// Requests the advertising id, which arrives in a later frame. The request fails on devices without one.
void GetADIDByPlatformAsync(Engine::Listener<const Engine::Pending<std::string>&> callback);

}  // namespace Halvexkit::Utils
