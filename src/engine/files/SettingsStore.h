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

// The settings of one world, in memory and in the file "settings" of the persistent folder. Without a persistent folder
// they are kept in memory only.
//
// Each line of the file sets or deletes one key, and the last line about a key counts. So a change costs one short
// write, and a damaged line costs only itself. When the file has grown too long it is rewritten with one line for each
// key. A thread does that, since it waits for the disk.
//
// A file that can't be read is left as it is, and the settings of this run are kept in memory only.
class SettingsStore {
public:
    using Value = std::variant<std::string, int, float>;

    SettingsStore();
    ~SettingsStore();  // tries once more to write what the disk refused, and waits for the thread

    bool Has(std::string_view key) const;
    template <class T> T Get(std::string_view key, T fallback) const {
        std::lock_guard lock(m_Lock);
        const auto found = m_Values.find(key);
        if (found != m_Values.end() && std::holds_alternative<T>(found->second)) return std::get<T>(found->second);
        return fallback;
    }
    void Set(std::string_view key, Value value);
    void Delete(std::string_view key);
    void Erase(std::string_view key);
    void DeleteAll();
    void Flush();
    bool IsUnreadable() const { return m_IsUnreadable; }

private:
    using Values = std::map<std::string, Value, std::less<>>;

    bool ReadLine(std::string_view line);
    bool HasLines() const;
    void WriteLines();
    void Append();
    void BeginRewriting(std::unique_lock<std::mutex> fileLock);
    void Rewrite();
    bool RewriteOnce();
    void RewriteWith(const Values& values);

    mutable std::mutex m_Lock;  // guards the two fields below; never held during disk access
    Values m_Values;
    std::string m_Lines;  // lines of the latest changes, not yet appended to the file

    // Guards everything below. Locked before m_Lock, never after it. Set and Delete only try to lock it, so they never
    // wait for the disk.
    std::mutex m_FileLock;
    std::string m_Path;  // "" keeps the settings in memory
    bool m_IsUnreadable = false;
    std::size_t m_FileSize = 0, m_WholeSize = 0;     // in bytes: now, and after the last rewrite
    std::atomic<bool> m_Behind{false};               // an append failed, so the file lacks changes
    bool m_OnDisk = true;                            // no change since the last rewrite, which was flushed
    bool m_IsRewriting = false, m_IsWanted = false;  // a rewrite is running; another one is requested
    std::string m_Since;  // lines appended since the running rewrite began; the new file needs them too
    std::condition_variable m_Rewritten;
    std::future<void> m_Writer;  // the destructor waits for the thread
};

}  // namespace Ashvane::Engine
