#include "engine/files/Settings.h"

#include "engine/base/PerWorld.h"
#include "engine/files/SettingsStore.h"

namespace Ashvane::Engine::Settings {

namespace {

SettingsStore& Store() { return PerWorld<SettingsStore>(); }

}  // namespace

bool AreUnreadable() { return Store().IsUnreadable(); }
bool Has(std::string_view key) { return Store().Has(key); }
void Delete(std::string_view key) { Store().Delete(key); }
void Erase(std::string_view key) { Store().Erase(key); }
void DeleteAll() { Store().DeleteAll(); }
void Flush() { Store().Flush(); }

std::string Text(std::string_view key, std::string fallback) { return Store().Get(key, std::move(fallback)); }
void SetText(std::string_view key, std::string value) { Store().Set(key, std::move(value)); }
int Int(std::string_view key, int fallback) { return Store().Get(key, fallback); }
void SetInt(std::string_view key, int value) { Store().Set(key, value); }
float Float(std::string_view key, float fallback) { return Store().Get(key, fallback); }
void SetFloat(std::string_view key, float value) { Store().Set(key, value); }

}  // namespace Ashvane::Engine::Settings
