#pragma once

#include <string>
#include <string_view>

// One store of keys and values for the game and the kit, kept in the persistent folder. Any thread may call.
// What is set survives the end of the process in the next moment. A key of another type reads as missing.
namespace Ashvane::Engine::Settings {

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();
void Flush();  // survives a power cut too; tries again what could not be written before

std::string Text(std::string_view key, std::string fallback = {});
void SetText(std::string_view key, std::string value);
int Int(std::string_view key, int fallback = 0);
void SetInt(std::string_view key, int value);
float Float(std::string_view key, float fallback = 0);
void SetFloat(std::string_view key, float value);

}  // namespace Ashvane::Engine::Settings
