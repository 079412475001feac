#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Machine.h"
#include "engine/files/Files.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit::Utils {

// Texts in the stored settings that others shouldn't read or change, under the profile's cipher.
void SaveToLocal(std::string_view key, const std::string& text);  // throws for an empty text
// The default when nothing is stored, or nothing that can be read again.
std::string ReadFromLocal(std::string_view key, const std::string& defaultText);

bool IsDiskFull(const Engine::Files::Outcome& outcome);

// Blocks its caller for 15 seconds at most. None when the text couldn't be loaded.
[[nodiscard]] std::optional<std::string> WWWLoadText(const std::string& url);

// The id for advertisements, or a failure where there is none; in a later frame.
void GetADIDByPlatformAsync(Engine::Listener<const Engine::Pending<std::string>&> callback);

}  // namespace Halvexkit::Utils
