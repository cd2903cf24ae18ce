/*
 * Chooses a window type from what a dialog will hold. OfText grades a text-only dialog by length
 * after two special cases, and OfQuestion looks its answer up in a table.
 */
#include "ui/manager/DialogTypes.h"

#include "core/texts/IString.h"
#include "core/texts/Utf16.h"

namespace kt7::DialogTypes {

using Types = ModalWindowTypes;

ModalWindowTypes OfText(const IString* title, const IString* text, Options options, bool hasToggle) {
    // WithFish is compared as the whole value and wins over the toggle; both win before the text
    // is looked at.
    if (options == Options::WithFish) return Types::TextOnlyPartialScreenWithFish;
    if (hasToggle) return Types::TextOnlyPartialScreenWithToggle;
    const std::string said = text ? text->Value() : "";
    const size_t length = Utf16Length(said);
    const bool isError = (static_cast<int32_t>(options) & static_cast<int32_t>(Options::Error)) != 0;
    const bool hasTitle = title && !title->Value().empty();
    // Up to 99 UTF-16 units count as short, and a null text counts as 0. A title, an error bit or
    // a line break each rules out the shortest type.
    if (length < 100)
        return !hasTitle && !isError && said.find('\n') == said.npos ? Types::TextOnlyPartialScreenShortestTextNoTitle
                                                                     : Types::TextOnlyPartialScreenShortText;
    if (length > 275) return Types::TextOnlyPartialScreenReallyLongText;
    // The length is 100 to 275 here: 200 still gives the plain type, 201 the long one.
    return length > 200 ? Types::TextOnlyPartialScreenLongText : Types::TextOnlyPartialScreen;
}

ModalWindowTypes OfQuestion(bool hasPictureAndPrice, bool hasToggle, bool hasText) {
    // Indexed by picture and price, toggle, text, in that order.
    static constexpr Types types[2][2][2] = {
        {{Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreen,
          Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreen_AndText},
         {Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle,
          Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle_AndText}},
        {{Types::TextWithPotentialThumbnailAndMonetaryValuePartialScreen,
          Types::TextWithPotentialThumbnailAndMonetaryValuePartialScreen_AndText},
         {Types::TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle,
          Types::TextWithPotentialThumbnailAndMonetaryValuePartialScreenWithToggle_AndText}}};
    return types[hasPictureAndPrice][hasToggle][hasText];
}

} // namespace kt7::DialogTypes
