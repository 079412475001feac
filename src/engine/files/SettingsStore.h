#pragma once

#include <cstddef>
#include <functional>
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
// write, and a damaged line costs only itself. Now and then the file is written anew, with one line for each key.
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
    bool ReadLine(std::string_view line);
    std::string WholeText() const;
    void Append(const std::string& line);
    void Rewrite();

    mutable std::mutex m_Lock;
    std::map<std::string, Value, std::less<>> m_Values;
    std::string m_Path;
    std::size_t m_FileSize = 0, m_WholeSize = 0;  // bytes now, and after it was last written anew
    bool m_Behind = false;                        // the file lacks something that couldn't be written
    bool m_OnDisk = true;                         // nothing has changed since the file was last written anew
};

}  // namespace Ashvane::Engine
