/*
 * Gives Json::Parse one text that holds every kind of value and a list of texts it must refuse,
 * and compares what comes back with values built directly in C++. A tree that was read must equal
 * the built one, numbers that Text writes must parse back to the same double, and a broken text
 * must end in a std::runtime_error that names line and column.
 */
#include "platform/content/Json.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

namespace platform {
namespace {

TEST(Json, ReadsEveryKindOfValue) {
    const Json read =
        Json::Parse("\xEF\xBB\xBF {\"numbers\": [0, -7, 1.5, -2e3, 9007199254740993, 18446744073709551615],\r\n"
                    "\t\"texts\": [\"\", \"a\\\"\\\\\\/\\n\\u00e9\\ud83d\\udc20\", \"\u00e9\U0001F420\"],"
                    "\"others\": [true, false, null, [], {}, [[1], {\"a\": {\"a\": 2}}]]} ");
    // 9007199254740993 is 2^53 + 1, which no double can hold, so it must stay an int64_t. The last
    // number is too large for int64_t and becomes a double.
    const Json::List numbers{0, -7, 1.5, -2000.0, int64_t{9007199254740993}, 18446744073709551615.0};
    const Json::List texts{"", "a\"\\/\n\u00e9\U0001F420", "\u00e9\U0001F420"};
    const Json inner(Json::Object{{"a", Json::Object{{"a", 2}}}});
    const Json::List others{true, false, {}, Json::List{}, Json::Object{}, Json::List{Json::List{1}, inner}};
    EXPECT_EQ(read, Json(Json::Object{{"numbers", numbers}, {"texts", texts}, {"others", others}}));
    EXPECT_TRUE((*read.Find("numbers")->AsList())[4].AsWhole()) << "exactly, not as a fraction";
    // Numbers that a fixed, small count of digits would change, and the two ends of the range of
    // double.
    for (const double number : {0.1, 5e-324, std::numeric_limits<double>::max(), -1.0 / 3})
        EXPECT_EQ(Json::Parse(Json(number).Text()), Json(number));
}

TEST(Json, RefusesWhatTheFormatDoesNotAllow) {
    // A parser that calls itself for each bracket without a limit would run out of stack here
    // instead of throwing.
    const std::string deep(100000, '[');
    // The last few are about bytes: \xff never occurs in UTF-8, \xc3 lacks its second byte,
    // \xc0\xaf is an overlong "/", and \xed\xa0\x80 encodes half of a surrogate pair.
    const std::string_view wrong[] = {"",
                                      "{",
                                      "[1",
                                      "[1,]",
                                      "[1 2]",
                                      "{\"a\"}",
                                      "{\"a\": 1,}",
                                      "{a: 1}",
                                      "{\"a\": 1, \"a\": 2}",
                                      "01",
                                      "+1",
                                      ".5",
                                      "1.",
                                      "1e",
                                      "-",
                                      "0x10",
                                      "1e999",
                                      "nul",
                                      "True",
                                      "1 1",
                                      "[1] // no",
                                      "'a'",
                                      "\"a",
                                      "\"a\nb\"",
                                      "\"\\x\"",
                                      "\"\\u12g4\"",
                                      "\"\\ud83d\"",
                                      "\"\\ud83d\\u0041\"",
                                      "\"\\udc20\"",
                                      "\"\xff\"",
                                      "\"\xc3\"",
                                      "\"\xc0\xaf\"",
                                      "\"\xed\xa0\x80\"",
                                      deep};
    for (const std::string_view text : wrong) EXPECT_THROW(Json::Parse(text), std::runtime_error) << text.substr(0, 40);
    try {
        // Lines and columns count from 1: four blanks stand before `two`, so the fault is in
        // column 5.
        Json::Parse("{\n  \"a\": [1,\n    two]}");
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_EQ(std::string(error.what()).rfind("parse error at line 3, column 5: ", 0), 0u) << error.what();
    }
}

} // namespace
} // namespace platform
