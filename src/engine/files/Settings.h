#pragma once

#include <string>
#include <string_view>

// One store of keys and values for the game and the kit, kept in the persistent folder. Any thread may call. A value is
// saved at once: it survives a crash right after the call. A key that holds another type reads as missing.
namespace Ashvane::Engine::Settings {

// The stored settings exist, but can't be read. They stay as they are, and this run's settings aren't saved.
bool AreUnreadable();

bool Has(std::string_view key);
void Delete(std::string_view key);  // its old values stay in the file for a while
void Erase(std::string_view key);   // deletes a secret, which leaves the file at once
void DeleteAll();
void Flush();  // waits until everything is on the disk, so that it survives a power failure; also retries failed writes

std::string Text(std::string_view key, std::string fallback = {});
void SetText(std::string_view key, std::string value);
int Int(std::string_view key, int fallback = 0);
void SetInt(std::string_view key, int value);
float Float(std::string_view key, float fallback = 0);
void SetFloat(std::string_view key, float value);

}  // namespace Ashvane::Engine::Settings
