#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Error.h"
#include "engine/data/Read.h"
#include "kit/runtime/Manager.h"
#include "kit/runtime/helpers/TableBase.h"

namespace Halvexkit::Config {

// Reads tables that are delivered as JSON: a list of rows, or an object with that list as "v". A row's class is
// described, and names its table: Demo::Config::ItemTable reads "demo.config.item". In development builds, a folder
// "TestConfig" in the persistent folder replaces all delivered tables.
class TableManager : public Manager<TableManager> {
public:
    void InitLocation(const std::string& path);  // the folder of the tables among the delivered assets

    template <class T> std::vector<T> GetTable() const { return Rows<T>(GetTextAsset(typeid(T))); }
    template <class T> std::vector<T> GetTable(const std::string& tableLocation) const {
        return Rows<T>(GetTextAsset(typeid(T), tableLocation));
    }
    template <class T> std::optional<T> GetTableByID(int index) const {  // the first row with this id
        static_assert(std::is_base_of_v<TableBase, T>);
        for (T& row : GetTable<T>()) {
            if (row.GetID() == index) return std::move(row);
        }
        return std::nullopt;
    }

    // The table's text; none when there is no such table. Throws when "TestConfig" exists, but lacks this table.
    std::optional<std::string> GetTextAsset(const std::type_info& type) const;
    std::optional<std::string> GetTextAsset(const std::type_info& type, const std::string& tableLocation) const;

    template <class T> static std::vector<T> DeSerialize(std::string_view json) {  // throws for malformed text
        Engine::Faults faults;
        const Engine::Json document = Engine::Json::Parse(json, Engine::ReadableName(typeid(T).name()), faults);
        std::vector<T> rows;
        if (!faults) Engine::Read(document.IsObject() ? document["v"] : document, rows, faults, Engine::Fit::Record);
        if (faults) throw Engine::Error(faults.Texts.front());
        return rows;
    }

private:
    template <class T> static std::vector<T> Rows(const std::optional<std::string>& text) {
        return text ? DeSerialize<T>(*text) : std::vector<T>();
    }
    static bool CheckDebugConfigDirExists(const std::string& folder);  // always false in builds for players
    static std::optional<std::string> Find(const std::type_info& type, const std::string& looseFolder,
                                           const std::string& location);

    std::string m_TableLocation, m_TestConfigPath;
};

}  // namespace Halvexkit::Config
