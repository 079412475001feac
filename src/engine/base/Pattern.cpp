// Pattern of Text.h, over ICU's regular expressions.
#include <fmt/format.h>
#include <unicode/regex.h>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace Ashvane::Engine {

// Holds the compiled pattern, which doesn't change while it is used. The state of a search is in a
// matcher, so each call makes its own through On.
struct Pattern::Expression {
    std::unique_ptr<icu::RegexPattern> Compiled;

    // The matcher refers to the text without copying it, so the text must outlive it. Callers
    // therefore keep the converted string in a variable.
    std::unique_ptr<icu::RegexMatcher> On(const icu::UnicodeString& text) const {
        UErrorCode status = U_ZERO_ERROR;
        std::unique_ptr<icu::RegexMatcher> matcher(Compiled->matcher(text, status));
        Check(status);
        return matcher;
    }

    static void Check(UErrorCode status) {
        if (U_FAILURE(status)) throw Error(fmt::format("a text pattern failed: {}", u_errorName(status)));
    }
};

namespace {

icu::UnicodeString Wide(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), std::int32_t(text.size())});
}

}  // namespace

Pattern::Pattern(std::string_view expression) {
    UParseError position{};
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::RegexPattern> compiled(
        icu::RegexPattern::compile(Wide(expression), UREGEX_CASE_INSENSITIVE, position, status));
    // Tested here rather than by Check, so that the message can name the expression and the
    // position.
    if (U_FAILURE(status)) {
        throw Error(fmt::format("the text pattern \"{}\" can't be read at character {}: {}", expression,
                                position.offset, u_errorName(status)));
    }
    m_Expression = std::make_shared<const Expression>(Expression{std::move(compiled)});
}

bool Pattern::Found(std::string_view text) const {
    const icu::UnicodeString wide = Wide(text);
    UErrorCode status = U_ZERO_ERROR;
    // A match anywhere in the text is enough; it needn't cover the whole.
    const bool found = m_Expression->On(wide)->find(status);
    Expression::Check(status);
    return found;
}

// Replaces every match. ICU gives '$' and backslash a meaning in `by`: $1 inserts the first group,
// and a literal '$' needs a backslash before it.
std::string Pattern::Replace(std::string_view text, std::string_view by) const {
    const icu::UnicodeString wide = Wide(text);
    UErrorCode status = U_ZERO_ERROR;
    std::string replaced;
    m_Expression->On(wide)->replaceAll(Wide(by), status).toUTF8String(replaced);
    Expression::Check(status);
    return replaced;
}

}  // namespace Ashvane::Engine
