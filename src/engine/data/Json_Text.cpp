/*
 * Turns a Json tree into text by recursive descent, appending to one string. Objects and arrays
 * share a single routine for commas and line breaks, while texts and numbers get their plain form
 * from ValueText before quotes or a decimal point are added. ValueText in turn calls Text for
 * containers only, so the two don't call each other endlessly.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/base/Text.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

namespace {

// JSON has no infinity or NaN: they are written, and read again, as these texts.
std::string NumberText(double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    return fmt::format("{}", value);
}

}  // namespace

class Json::Writer {
public:
    explicit Writer(int indent) : m_Indent(indent) {}

    std::string Take() { return std::move(m_Text); }

    void Write(const Json& json) {
        if (json.IsObject()) {
            List('{', '}', json.Members(), [&](const Json::Member& member) {
                Quote(member.Name);
                m_Text += m_Indent < 0 ? ":" : ": ";
                Write(member.Value);
            });
        } else if (json.IsArray()) {
            List('[', ']', json.Items(), [&](const Json& item) { Write(item); });
        } else if (json.IsText()) {
            Quote(json.ValueText());
        } else if (json.IsBool()) {
            m_Text += json.Truth() ? "true" : "false";
        } else if (json.IsNull()) {
            m_Text += "null";
        } else {
            Number(json);
        }
    }

private:
    // With an indent of 2, [1,2] becomes "[", "  1,", "  2" and "]" on four lines. An empty list
    // stays "[]" at any indent.
    template <class T, class F> void List(char open, char close, std::span<const T> entries, F write) {
        m_Text += open;
        ++m_Depth;
        for (const T& entry : entries) {
            // Comparing addresses finds the first entry even when a later one has an equal value.
            if (&entry != &entries.front()) m_Text += ',';
            NewLine();
            write(entry);
        }
        // The depth drops before the last line break, so the closing bracket lines up with the
        // line that opened the list.
        --m_Depth;
        if (!entries.empty()) NewLine();
        m_Text += close;
    }

    void NewLine() {
        if (m_Indent < 0) return;
        m_Text += '\n';
        m_Text.append(std::size_t(m_Indent) * m_Depth, ' ');
    }

    void Number(const Json& json) {
        const std::string text = json.ValueText();
        // The texts for infinity and NaN aren't JSON numbers, so they are written in quotes.
        if (!std::isfinite(json.Number())) return Quote(text);
        m_Text += text;
        // A double of 3 may be formatted as "3", which would be read back as an integer; ".0"
        // keeps it a double. Text such as "1e+20" already reads as one.
        const bool whole = text.find_first_of(".e") == text.npos;
        if (whole && std::holds_alternative<double>(json.m_Value)) m_Text += ".0";
    }

    void Quote(const std::string& text) {
        // ASCII text is valid UTF-8 as it is, so it needs no pass through ValidUtf8.
        const bool plain = std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
        m_Text += '"';
        for (const char c : plain ? text : ValidUtf8(text)) {
            // The two strings match by position: a line break is at index 4 of Escaped, and index
            // 4 of Letters is n.
            static constexpr std::string_view Escaped = "\"\\\b\f\n\r\t", Letters = "\"\\bfnrt";
            const bool isControl = static_cast<unsigned char>(c) < 0x20;
            if (!isControl && c != '"' && c != '\\') {
                m_Text += c;
            } else if (const std::size_t found = Escaped.find(c); found != Escaped.npos) {
                m_Text += {'\\', Letters[found]};
            } else {
                fmt::format_to(std::back_inserter(m_Text), "\\u{:04x}", int(c));
            }
        }
        m_Text += '"';
    }

    int m_Indent;
    std::size_t m_Depth = 0;
    std::string m_Text;
};

std::string Json::Text(int indent) const {
    Writer writer(indent);
    writer.Write(*this);
    return writer.Take();
}

std::string Json::ValueText() const {
    if (const auto* text = std::get_if<std::string>(&m_Value)) return *text;
    if (const auto* number = std::get_if<double>(&m_Value)) return NumberText(*number);
    if (const auto* number = std::get_if<std::int64_t>(&m_Value)) return std::to_string(*number);
    if (const auto* number = std::get_if<std::uint64_t>(&m_Value)) return std::to_string(*number);
    if (IsBool()) return Truth() ? "True" : "False";
    return IsNull() ? std::string() : Text();
}

}  // namespace Ashvane::Engine
