#include "core/texts/StringJoin.h"

#include "core/texts/StringHelper.h"

namespace kt7::IStringExtensions {

std::string_view GetJoinSeparator(StringJoinOptions joinOption) {
    switch (joinOption) {
    case StringJoinOptions::SeparateLines: return StringHelper::NewLine;
    case StringJoinOptions::Whitespace: return StringHelper::Whitespace;
    case StringJoinOptions::WhitespaceNonBreakable: return StringHelper::WhitespaceNonBreakable;
    case StringJoinOptions::Dash: return StringHelper::Dash;
    case StringJoinOptions::Nothing: return {};
    case StringJoinOptions::Plus: return StringHelper::PlusWithWhitespace;
    default: return StringHelper::CommaWithWhitespace;
    }
}

std::string Join(StringJoinOptions joinOption, std::span<const std::string> strings) {
    const std::string_view separator = GetJoinSeparator(joinOption);
    std::string joined;
    for (size_t i = 0; i < strings.size(); ++i) {
        if (i > 0) joined += separator;
        joined += strings[i];
    }
    return joined;
}

std::shared_ptr<const IString> Join(StringJoinOptions joinOption,
                                    const std::vector<std::shared_ptr<const IString>>& strings) {
    std::vector<std::string> texts;
    texts.reserve(strings.size());
    for (const auto& string : strings) texts.push_back(string->Value());
    return AsDirectString(Join(joinOption, texts));
}

} // namespace kt7::IStringExtensions
