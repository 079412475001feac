#pragma once

#include <atomic>
#include <condition_variable>
#include <cstddef>
#include <functional>
#include <future>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>

namespace Ashvane::Engine {

// The settings of one world, in memory and in the file "settings" of the persistent folder. Without such a folder they
// last as long as the world.
//
// Each line of the file sets or deletes one key, and the last line about a key counts. So a change costs one short
// write, and a damaged line costs only itself. Now and then the file is written anew, with one line for each key. That
// waits for the disk, so a thread does it; the end of the world waits for that.
class SettingsStore {
public:
    using Value = std::variant<std::string, int, float>;

    SettingsStore();

    bool Has(std::string_view key) const;
    template <class T> T Get(std::string_view key, T fallback) const {
        std::lock_guard lock(m_Lock);
        const auto found = m_Values.find(key);
        if (found != m_Values.end() && std::holds_alternative<T>(found->second)) return std::get<T>(found->second);
        return fallback;
    }
    void Set(std::string_view key, Value value);
    void Delete(std::string_view key);
    void DeleteAll();
    void Flush();

private:
    using Values = std::map<std::string, Value, std::less<>>;

    bool ReadLine(std::string_view line);
    bool HasLines() const;
    void WriteLines();
    void Append();
    void BeginRewriting();
    void Rewrite();
    void RewriteWith(const Values& values);

    mutable std::mutex m_Lock;  // of these two; never held while the disk works
    Values m_Values;
    std::string m_Lines;  // of the latest changes, on their way to the file

    // Everything below belongs to whoever holds this one, which is taken before the other. Nobody waits for it who only
    // sets something.
    std::mutex m_FileLock;
    std::string m_Path;
    std::size_t m_FileSize = 0, m_WholeSize = 0;     // bytes now, and after it was last written anew
    std::atomic<bool> m_Behind{false};               // the file lacks something that couldn't be written
    bool m_OnDisk = true;                            // nothing has changed since the file was last written anew
    bool m_IsRewriting = false, m_IsWanted = false;  // now; once more
    std::string m_Since;                             // lines that the new file needs, too
    std::condition_variable m_Rewritten;
    std::future<void> m_Writer;  // its end waits for the thread
};

}  // namespace Ashvane::Engine
