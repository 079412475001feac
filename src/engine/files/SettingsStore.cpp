#include "engine/files/SettingsStore.h"

#include <fmt/format.h>

#include <optional>
#include <utility>

#include "engine/base/Log.h"
#include "engine/data/Read.h"
#include "engine/files/Files.h"

namespace Ashvane::Engine {

namespace {

struct SettingsLine {  // without a value the key is deleted
    std::string Key;
    std::optional<std::string> Text;
    std::optional<int> Int;
    std::optional<float> Float;
};

}  // namespace

}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::SettingsLine, (), Key, Text, Int, Float);

namespace Ashvane::Engine {

namespace {

// Begins with its line break, so that it never joins a line that was cut off.
std::string AsText(const SettingsLine& line) { return "\n" + Write(line, false).Text(); }

std::string LineOf(const std::string& key, const SettingsStore::Value& value) {
    SettingsLine line{.Key = key};
    if (const auto* text = std::get_if<std::string>(&value)) line.Text = *text;
    if (const auto* number = std::get_if<int>(&value)) line.Int = *number;
    if (const auto* number = std::get_if<float>(&value)) line.Float = *number;
    return AsText(line);
}

}  // namespace

SettingsStore::SettingsStore() : m_Path(Files::Path(Files::Folder::Persistent, "settings")) {
    const std::string text = Files::Read(m_Path).value_or("");
    bool isWhole = true;
    int number = 1;
    for (std::size_t at = 0; at < text.size(); ++number) {
        const std::size_t end = std::min(text.find('\n', at), text.size());
        if (!ReadLine(std::string_view(text).substr(at, end - at))) {
            // The line itself stays out of the log: it may hold a login.
            Log::Write(LogLevel::Error, fmt::format("{}: line {} is damaged", m_Path, number));
            isWhole = false;
        }
        at = end + 1;
    }
    m_FileSize = text.size();
    m_WholeSize = WholeText().size();
    if (isWhole) return;
    const Files::Outcome kept = Files::Write(m_Path + ".damaged", text);
    Log::Write(LogLevel::Error, kept.Good ? fmt::format("the damaged file is kept as {}.damaged", m_Path) : kept.Text);
    if (kept.Good) Rewrite();
}

bool SettingsStore::ReadLine(std::string_view text) {
    if (text.empty()) return true;
    Faults faults;
    SettingsLine line;
    const Json json = Json::Parse(text, m_Path, faults);
    if (!faults) Read(json, line, faults, Fit::Record);
    if (faults || !json.Has("Key")) return false;
    if (line.Text) {
        m_Values.insert_or_assign(line.Key, *line.Text);
    } else if (line.Int) {
        m_Values.insert_or_assign(line.Key, *line.Int);
    } else if (line.Float) {
        m_Values.insert_or_assign(line.Key, *line.Float);
    } else {
        m_Values.erase(line.Key);
    }
    return true;
}

bool SettingsStore::Has(std::string_view key) const {
    std::lock_guard lock(m_Lock);
    return m_Values.contains(key);
}

void SettingsStore::Set(std::string_view key, Value value) {
    std::lock_guard lock(m_Lock);
    const auto [entry, isNew] = m_Values.try_emplace(std::string(key));
    if (!isNew && entry->second == value && !m_Behind) return;
    entry->second = std::move(value);
    Append(LineOf(entry->first, entry->second));
}

void SettingsStore::Delete(std::string_view key) {
    std::lock_guard lock(m_Lock);
    const auto found = m_Values.find(key);
    if (found == m_Values.end()) return;
    m_Values.erase(found);
    Append(AsText({.Key = std::string(key)}));
}

void SettingsStore::DeleteAll() {
    std::lock_guard lock(m_Lock);
    m_Values.clear();
    Rewrite();
}

void SettingsStore::Flush() {
    std::lock_guard lock(m_Lock);
    if (!m_OnDisk) Rewrite();
}

std::string SettingsStore::WholeText() const {
    std::string text;
    for (const auto& [key, value] : m_Values) text += LineOf(key, value);
    return text;
}

void SettingsStore::Append(const std::string& line) {
    constexpr std::size_t Room = 1 << 20;  // bytes of lines that no longer count
    m_OnDisk = false;
    if (m_Behind || m_FileSize + line.size() > 2 * m_WholeSize + Room) return Rewrite();
    if (m_Path.empty()) return;
    const Files::Outcome outcome = Files::Append(m_Path, line);
    m_Behind = !outcome.Good;
    if (outcome.Good) m_FileSize += line.size();
    if (!outcome.Good) Log::Write(LogLevel::Error, outcome.Text);
}

void SettingsStore::Rewrite() {
    if (m_Path.empty()) return;
    const std::string text = WholeText();
    const Files::Outcome outcome = Files::Write(m_Path, text);
    if (outcome.Good) m_FileSize = m_WholeSize = text.size();
    if (!outcome.Good && !m_Behind) Log::Write(LogLevel::Error, outcome.Text);  // not again at every change
    m_Behind = !outcome.Good;
    m_OnDisk = outcome.Good;
}

}  // namespace Ashvane::Engine
