/*
 * Checks text formatting, lengths and cuts in UTF-16 units, the repair of UTF-8 and searching by
 * pattern. The expected texts fix the rounding, the signs and the errors that patterns cause.
 */
#include "engine/base/Text.h"

#include <gtest/gtest.h>

#include <limits>
#include <string>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

TEST(Format, FillsAuthoredPatterns) {
    EXPECT_EQ(Format("{0} of {1}: {00}", 3, "wishes"), "3 of wishes: 3");
    EXPECT_EQ(Format("{0}D:{1:D2}:{2:D2}", 1, 5, 123), "1D:05:123");
    // The sign isn't counted among the three digits.
    EXPECT_EQ(Format("{0:D3}", -7), "-007");
    // Doubled braces stand for one brace, and a null pointer writes nothing.
    EXPECT_EQ(Format("{{{0}}} {1}{2}", true, nullptr, std::string("x")), "{True} x");
    // As a float 99.95 lies slightly below that value, so rounding has to start from its short
    // decimal form to reach 100.0.
    EXPECT_EQ(Format("download progress：{00:F1}%", 99.95f), "download progress：100.0%");
}

TEST(Format, WritesNumbersAsPeopleDo) {
    struct Case {
        const char* Pattern;
        double Value;
        const char* Text;
    };
    // Halves round away from zero in decimal, so 2.675 gives 2.68 although the double is slightly
    // smaller. A result of zero loses its minus.
    const Case cases[] = {
        {"{0:N0}", 1234567.5, "1,234,568"},        {"{0:N0}", 999, "999"},          {"{0:N0}", -0.4, "0"},
        {"{0:N}", -1234.5, "-1,234.50"},           {"{0:F1}", 0.25, "0.3"},         {"{0:F2}", 2.675, "2.68"},
        {"{0:F0}", 1e20, "100000000000000000000"}, {"{0:C2}", 1234.5, "$1,234.50"}, {"{0:C2}", -0.5, "-$0.50"},
    };
    for (const Case& each : cases) EXPECT_EQ(Format(each.Pattern, each.Value), each.Text);
    // The magnitude of this number doesn't fit into a signed 64-bit integer, so it can't simply be
    // negated.
    EXPECT_EQ(Format("{0:N0}", std::numeric_limits<std::int64_t>::min()), "-9,223,372,036,854,775,808");
    // Seven digits, as for plain floats, would give 16,777,220.
    EXPECT_EQ(Format("{0:N0}", 16777216.0f), "16,777,216");
}

TEST(Format, PlainFloatsHaveSevenDigits) {
    EXPECT_EQ(Format("{0}", 0.1f), "0.1");
    EXPECT_EQ(Format("{0}", 3.0f), "3");
    EXPECT_EQ(Format("{0}", 1.0f / 3), "0.3333333");
    EXPECT_EQ(Format("{0}", 1234567.8f), "1234568");
    EXPECT_EQ(Format("{0}", -0.0f), "0");
    EXPECT_EQ(Format("{0}", 0.1 + 0.2), "0.3");
    EXPECT_EQ(Format("{0}", std::numeric_limits<float>::infinity()), "Infinity");
}

TEST(Format, RefusesPatternsThatAskForTooMuch) {
    // There is one argument, so index 1 is already too high; the last index overflows.
    for (const char* pattern : {"{1}", "{0", "0}", "{}", "{x}", "{0:Q}", "{0:F1x}", "{0 }", "{99999999999999999999}"})
        EXPECT_THROW(Format(pattern, 1), Error) << pattern;
    EXPECT_THROW(Format("{0:D2}", 1.5f), Error);
}

TEST(Utf16, CountsAsScreensDo) {
    const std::string text = "aé火😀b";  // 1, 1, 1, 2 and 1 UTF-16 units
    EXPECT_EQ(Utf16::Length(text), 6);
    EXPECT_EQ(Utf16::First(text, 3), "aé火");
    EXPECT_EQ(Utf16::First(text, 4), "aé火") << "no half pair";
    EXPECT_EQ(Utf16::First(text, 5), "aé火😀");
    EXPECT_EQ(Utf16::First(text, 99), text);
    EXPECT_EQ(Utf16::First(text, 0), "");
    // The last letter becomes an i and a combining dot, so the text may grow in characters.
    EXPECT_EQ(Utf16::ToLower("ÀB火İ"), "àb火i̇");
}

TEST(ValidUtf8, ReplacesBrokenSequencesOnly) {
    EXPECT_EQ(ValidUtf8("aé火😀"), "aé火😀");
    // The literal is split because b is a hex digit and would be read as part of \xff. The two
    // bytes of the cut sequence become one replacement character.
    EXPECT_EQ(ValidUtf8("a\xff"
                        "b\xe7\x81"),
              "a\uFFFDb\uFFFD");
    EXPECT_EQ(ValidUtf8("\xed\xa0\x80").find('\xed'), std::string::npos) << "half a pair is no character";
    // The length is given because a plain literal would end at the zero byte.
    EXPECT_EQ(ValidUtf8(std::string("a\0b", 3)), std::string("a\0b", 3));
}

TEST(Pattern, SearchesAnywhereWithoutRegardToCase) {
    EXPECT_TRUE(Pattern("fire(?=ball)").Found("a FIREBALL"));
    EXPECT_FALSE(Pattern("fire(?=ball)").Found("a firewall"));
    EXPECT_TRUE(Pattern("[\\u4e00-\\u9fff]").Found("x火"));
    // Tab and newline are control characters, which the category C includes.
    EXPECT_EQ(Pattern("\\p{C}").Replace("a\tb\n火", ""), "ab火");
    EXPECT_EQ(Pattern("(\\w+)@(\\w+)").Replace("me@home, you@work", "$2"), "home, work");
    EXPECT_THROW(Pattern("(open"), Error);
}

}  // namespace

}  // namespace Ashvane::Engine
