#pragma once

#include <string>
#include <string_view>
#include <vector>

// Helpers for messages from and to the phone's own side, and for numbers.
namespace Plexor::Util {

// Empty pieces are kept. An empty text has no pieces.
std::vector<std::string> DecodeEngineMessage(std::string_view message);  // split at the character 2
std::vector<std::string> DecodeStructString(std::string_view text);      // split at the character 1
std::string EncodeStructString(const std::vector<std::string>& parts);

int Float01MapToInteger(float value01, int a, int b);      // between the two, rounded up; never above the larger
std::string RemoveEmojiFromString(std::string_view text);  // removes characters that need more than 16 bits

}  // namespace Plexor::Util
