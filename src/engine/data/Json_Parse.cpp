/*
 * Parses JSON text into a tree in one pass, driven by the events of nlohmann's SAX parser. The
 * reader keeps a stack of open containers: a value goes into the innermost one, and a container is
 * also pushed until its end event. Each value gets a node in one shared Source as it is placed, so
 * later faults can name its path. Repeated names are merged when their object closes. An event
 * that returns false ends the parse, and the caller then gets null instead of a partial tree.
 */
#include <fmt/format.h>

#include <algorithm>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/base/Text.h"
#include "engine/data/Faults.h"
#include "engine/data/JsonSource.h"
#include "engine/data/Nesting.h"

namespace Ashvane::Engine {

namespace {

std::string LineAndColumn(std::string_view text, std::size_t position) {
    const std::string_view before = text.substr(0, position);
    const std::size_t lineStart = before.rfind('\n') + 1;  // npos + 1 is 0
    return fmt::format("line {}, column {}", std::ranges::count(before, '\n') + 1,
                       std::max<std::size_t>(before.size() - lineStart, 1));
}

// The parser's message without its prefix, number and position: "syntax error while parsing value - ...".
std::string Mistake(std::string_view message) {
    // Each search starts behind the previous match, so the order matters: the last one cuts at the
    // colon after the position, not at an earlier one. When a lead is missing, the rest of the
    // message is kept.
    for (const std::string_view lead : {"] ", "parse error at ", ": "}) {
        const std::size_t found = message.find(lead);
        if (found == message.npos) break;
        message.remove_prefix(found + lead.size());
    }
    return Utf16::First(ValidUtf8(message), 300);
}

}  // namespace

// Returns the count of characters up to and including the first bracket that is nested too deep,
// or the whole length when there is none. With a limit of 2, "[[[" gives 3. Brackets within
// strings don't count.
std::size_t TooDeepAt(std::string_view text) {
    std::size_t depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Skips the escaped character, so that \" doesn't end the string.
        if (quoted && c == '\\') ++i;
        if (c == '"') quoted = !quoted;
        if (quoted) continue;
        if (c == ']' || c == '}') --depth;
        if ((c == '[' || c == '{') && ++depth > DeepestNesting) return i + 1;
    }
    return text.size();
}

// Builds the tree from the parser's events.
class Json::Reader {
public:
    Reader(std::string_view text, std::string_view file, Faults& faults) : m_Text(text), m_Faults(faults) {
        m_Source->File = file;
    }
    Json Take() { return std::move(m_Root); }

    // Called by the parser; returning false stops it.
    bool null() { return Put(Json()); }
    bool boolean(bool value) { return Put(value); }
    bool number_integer(std::int64_t value) { return Put(value); }
    // The parser sends non-negative integers here; Json stores those that fit as int64.
    bool number_unsigned(std::uint64_t value) { return Put(value); }
    bool number_float(double value, const std::string&) { return Put(value); }
    bool string(std::string& value) { return Put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) { return false; }  // binary values don't occur in JSON text
    // The name waits here for the event of its value, which follows next.
    bool key(std::string& name) {
        m_Name = std::move(name);
        return true;
    }
    bool start_object(std::size_t) { return Open(Json::Object({})); }
    bool start_array(std::size_t) { return Open(Json::Array({})); }
    bool end_array() {
        m_Open.pop_back();
        return true;
    }
    bool end_object() {
        // This must come before the pop, while the object is still the innermost container and no
        // pointer into its members is in use.
        KeepLast(std::get<std::vector<Member>>(m_Open.back()->m_Value));
        return end_array();
    }
    bool parse_error(std::size_t position, const std::string&, const nlohmann::json::exception& error) {
        // Text of nothing but blanks gets a plainer message than the parser's own.
        if (m_Text.find_first_not_of(" \t\r\n") == m_Text.npos) return Fail(position, "the text is empty");
        return Fail(position, Mistake(error.what()));
    }

private:
    bool Fail(std::size_t position, std::string_view mistake) {
        m_Faults.AddAt(fmt::format("{}: {}", m_Source->File, LineAndColumn(m_Text, position)), mistake);
        return false;
    }

    bool Put(Json value) {
        Insert(std::move(value));
        return true;
    }

    bool Open(Json container) {
        // The check comes before the push, so exactly DeepestNesting containers may be open at
        // once. The scan in TooDeepAt then finds the bracket that started this event.
        if (m_Open.size() == DeepestNesting)
            return Fail(TooDeepAt(m_Text), fmt::format("nested more than {} deep", DeepestNesting));
        // The pointer must be to the container's final place in the tree, not to the local value
        // that was moved there.
        m_Open.push_back(&Insert(std::move(container)));
        return true;
    }

    // Adds a value to the innermost open container. Pointers to the open containers stay valid, since only the
    // innermost one grows.
    Json& Insert(Json value) {
        Json* placed = &m_Root;
        std::uint32_t index = 0;
        if (m_Open.empty()) {
            index = m_Source->Root();
        } else if (Json& parent = *m_Open.back(); parent.IsArray()) {
            auto& items = std::get<std::vector<Json>>(parent.m_Value);
            // The size before the item is added is the index of the new item.
            index = m_Source->Add(parent.m_Node, items.size());
            placed = &items.emplace_back();
        } else {
            // Add copies the name, so it has to run before the name is moved into the member.
            index = m_Source->Add(parent.m_Node, m_Name);
            placed = &std::get<std::vector<Member>>(parent.m_Value).emplace_back(std::move(m_Name), Json()).Value;
        }
        *placed = std::move(value);
        // Source and node are set after the assignment, which would overwrite them.
        placed->m_Source = m_Source;
        placed->m_Node = index;
        return *placed;
    }

    // Of members with the same name, keeps the last value in the place of the first.
    static void KeepLast(std::vector<Member>& members) {
        // The keys are views of the names in members, so those names must stay untouched until the
        // loop ends; this is why a name is copied into kept and only the value is moved.
        std::unordered_map<std::string_view, std::size_t> indices;
        std::vector<Member> kept;
        if (!AnyRepeated(members)) return;
        for (Member& member : members) {
            const auto [index, isNew] = indices.try_emplace(member.Name, kept.size());
            if (isNew) {
                kept.push_back({member.Name, std::move(member.Value)});
            } else {
                // {"a":1,"b":2,"a":3} becomes {"a":3,"b":2}. The mark is set after the move, which
                // would otherwise replace it.
                kept[index->second].Value = std::move(member.Value);
                kept[index->second].Value.m_Repeated = true;
            }
        }
        members = std::move(kept);
    }

    static bool AnyRepeated(const std::vector<Member>& members) {
        // Up to 16 names need at most 120 comparisons and no allocation; longer lists are sorted
        // so that equal names become neighbours.
        constexpr std::size_t Few = 16;
        if (members.size() <= Few) {
            for (std::size_t i = 1; i < members.size(); ++i)
                for (std::size_t j = 0; j < i; ++j)
                    if (members[i].Name == members[j].Name) return true;
            return false;
        }
        std::vector<std::string_view> names;
        names.reserve(members.size());
        for (const Member& member : members) names.push_back(member.Name);
        std::ranges::sort(names);
        return std::ranges::adjacent_find(names) != names.end();
    }

    std::string_view m_Text;
    Faults& m_Faults;
    // The values share ownership of it, so their places can still be looked up when the reader is
    // gone.
    std::shared_ptr<Source> m_Source = std::make_shared<Source>();
    Json m_Root;
    // The path from the root to the innermost open container; empty before the root is placed.
    std::vector<Json*> m_Open;
    std::string m_Name;
};

Json Json::Parse(std::string_view text, std::string_view file, Faults& faults) {
    Reader reader(text, file, faults);
    return nlohmann::json::sax_parse(text, &reader) ? reader.Take() : Json();
}

}  // namespace Ashvane::Engine
