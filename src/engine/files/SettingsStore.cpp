#include "engine/files/SettingsStore.h"

#include <fmt/format.h>

#include <optional>
#include <system_error>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/data/Read.h"
#include "engine/files/Files.h"
#include "engine/files/Replacement.h"

namespace Ashvane::Engine {

namespace {

struct SettingsLine {  // a line without a value deletes the key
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

// The line break comes first, so that a line never joins an incomplete one before it.
std::string AsText(const SettingsLine& line) { return "\n" + Write(line, false).Text(); }

std::string LineOf(const std::string& key, const SettingsStore::Value& value) {
    SettingsLine line{.Key = key};
    if (const auto* text = std::get_if<std::string>(&value)) line.Text = *text;
    if (const auto* number = std::get_if<int>(&value)) line.Int = *number;
    if (const auto* number = std::get_if<float>(&value)) line.Float = *number;
    return AsText(line);
}

template <class V> std::string WholeText(const V& values) {
    std::string text;
    for (const auto& [key, value] : values) text += LineOf(key, value);
    return text;
}

// Size in bytes above which the file is rewritten.
std::size_t LongestFile(std::size_t wholeSize) {
    constexpr std::size_t Room = 1 << 20;  // bytes for outdated lines
    return 2 * wholeSize + Room;
}

}  // namespace

SettingsStore::SettingsStore() : m_Path(Files::Path(Files::Folder::Persistent, "settings")) {
    const Files::ReadOutcome stored = Files::TryRead(m_Path);
    if (!stored.Trouble.empty()) {
        Log::Write(LogLevel::Error, stored.Trouble + ". This run's settings aren't saved");
        m_IsUnreadable = true;
        m_Path.clear();
        return;
    }
    const std::string text = stored.Bytes.value_or("");
    std::string damaged;
    int number = 1;
    for (std::size_t at = 0; at < text.size(); ++number) {
        const std::size_t end = std::min(text.find('\n', at), text.size());
        const std::string_view line = std::string_view(text).substr(at, end - at);
        if (!ReadLine(line)) {
            // The line isn't logged: it may hold a login.
            Log::Write(LogLevel::Error, fmt::format("{}: line {} is damaged", m_Path, number));
            damaged.append("\n").append(line);
        }
        at = end + 1;
    }
    m_FileSize = text.size();
    m_WholeSize = WholeText(m_Values).size();
    if (damaged.empty()) return;
    // Added to those of earlier starts: a line may be the only copy of what it says.
    const Files::Outcome kept = Files::Append(m_Path + ".damaged", damaged);
    Log::Write(LogLevel::Error, kept.Good ? fmt::format("damaged lines are kept in {}.damaged", m_Path) : kept.Text);
    if (!kept.Good) return;
    m_IsRewriting = m_IsWanted = true;
    Rewrite();
}

SettingsStore::~SettingsStore() {
    if (m_Behind) Flush();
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
    {
        std::lock_guard lock(m_Lock);
        const auto found = m_Values.find(key);
        if (found != m_Values.end() && found->second == value && !m_Behind) return;
    }
    const std::string line = LineOf(std::string(key), value);  // made before locking, since a long text takes a while
    {
        std::lock_guard lock(m_Lock);
        m_Values.insert_or_assign(std::string(key), std::move(value));
        m_Lines += line;
    }
    WriteLines();
}

void SettingsStore::Delete(std::string_view key) {
    {
        std::lock_guard lock(m_Lock);
        const auto found = m_Values.find(key);
        if (found == m_Values.end()) return;
        m_Values.erase(found);
        m_Lines += AsText({.Key = std::string(key)});
    }
    WriteLines();
}

void SettingsStore::Erase(std::string_view key) {
    if (!Has(key)) return;
    Delete(key);
    std::unique_lock fileLock(m_FileLock);
    m_IsWanted = true;
    BeginRewriting(std::move(fileLock));
}

void SettingsStore::DeleteAll() {
    std::unique_lock fileLock(m_FileLock);
    {
        std::lock_guard lock(m_Lock);
        for (const auto& [key, value] : m_Values) m_Lines += AsText({.Key = key});
        m_Values.clear();
    }
    Append();
    m_IsWanted = true;  // the deleted values must be removed from the disk too
    BeginRewriting(std::move(fileLock));
}

void SettingsStore::Flush() {
    std::unique_lock fileLock(m_FileLock);
    m_Rewritten.wait(fileLock, [&] { return !m_IsRewriting; });
    Append();
    const bool isNeeded = (m_IsWanted || !m_OnDisk) && !m_Path.empty();
    m_IsRewriting = m_IsWanted = isNeeded;
    fileLock.unlock();
    isNeeded ? Rewrite() : WriteLines();
}

bool SettingsStore::HasLines() const {
    std::lock_guard lock(m_Lock);
    return !m_Lines.empty();
}

// Never waits. When another thread holds the file lock, that thread appends these lines too: after unlocking, it checks
// for new ones.
void SettingsStore::WriteLines() {
    while (HasLines()) {
        std::unique_lock fileLock(m_FileLock, std::try_to_lock);
        if (!fileLock) return;
        Append();
        BeginRewriting(std::move(fileLock));
    }
}

// Callers begin the rewriting that may be wanted afterwards.
void SettingsStore::Append() {
    const std::string lines = [&] {
        std::lock_guard lock(m_Lock);
        return std::exchange(m_Lines, {});
    }();
    if (lines.empty()) return;
    m_OnDisk = false;
    if (m_Path.empty()) return;
    if (m_IsRewriting) m_Since += lines;
    m_IsWanted = m_IsWanted || m_Behind;
    if (m_Behind) return;
    const Files::Outcome outcome = Files::Append(m_Path, lines);
    m_Behind = !outcome.Good;
    if (!outcome.Good) return Log::Write(LogLevel::Error, outcome.Text);
    m_FileSize += lines.size();
    if (m_FileSize > LongestFile(m_WholeSize)) m_IsWanted = true;
}

// Rewrites the file if that is wanted and not being done: on the caller's thread when the system has no other one left.
void SettingsStore::BeginRewriting(std::unique_lock<std::mutex> fileLock) {
    if (!m_IsWanted || m_Path.empty() || std::exchange(m_IsRewriting, true)) return;
    try {
        m_Writer = std::async(std::launch::async, [this] { Rewrite(); });
    } catch (const std::system_error&) {
        fileLock.unlock();
        Rewrite();
    }
}

void SettingsStore::Rewrite() {
    try {
        while (RewriteOnce()) continue;
    } catch (...) {  // the memory is full, for example; the next change tries again
        Guard::Report(std::current_exception());
        const std::lock_guard fileLock(m_FileLock);
        m_IsWanted = true;
        m_IsRewriting = false;
    }
    m_Rewritten.notify_all();
}

// Returns false when nothing is left to do. Lines that aren't appended yet count, too: appending them later could begin
// another rewrite on this thread, which would then wait for its own end.
bool SettingsStore::RewriteOnce() {
    Values values;
    {
        std::unique_lock fileLock(m_FileLock);
        Append();
        std::lock_guard lock(m_Lock);
        m_Since.clear();
        const bool isWanted = std::exchange(m_IsWanted, false), goesOn = isWanted || !m_Lines.empty();
        m_IsRewriting = goesOn;
        if (isWanted) values = m_Values;
        fileLock.unlock();  // before m_Lock, so that a thread that adds the next line can append it
        if (!isWanted) return goesOn;
    }
    RewriteWith(values);
    return true;
}

// Changes go on being appended to the old file until the new one replaces it.
void SettingsStore::RewriteWith(const Values& values) {
    const std::string text = WholeText(values);
    Files::Replacement file(m_Path);
    file.Write(text);
    file.Flush();
    {
        std::lock_guard fileLock(m_FileLock);
        file.Write(m_Since);
        if (const int error = file.Place()) {
            const std::string reason = std::generic_category().message(error);
            if (!m_Behind) Log::Write(LogLevel::Error, fmt::format("{}: {}", m_Path, reason));
            m_WholeSize = m_FileSize;  // delays the next attempt, so that not every change retries
            return;
        }
        m_WholeSize = text.size();
        m_FileSize = text.size() + m_Since.size();
        m_Behind = false;
        m_OnDisk = m_Since.empty();
        if (m_FileSize > LongestFile(m_WholeSize)) m_IsWanted = true;  // many changes were made during the rewrite
    }
    file.FlushFolder();
}

}  // namespace Ashvane::Engine
