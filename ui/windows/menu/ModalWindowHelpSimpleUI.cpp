/*
 * Lays out the lines of a help text in a fixed set of rows that the window already contains.
 * Configure first works out one height for all lines with a phrase, then fills or hides each row.
 */
#include "ui/windows/menu/ModalWindowHelpSimpleUI.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>

namespace kt7 {

void ModalWindowHelpSimpleUI::Describe(platform::Fields<ModalWindowHelpSimpleUI>& fields) {
    fields("Commons", &ModalWindowHelpSimpleUI::Commons);
    fields("Rows", &ModalWindowHelpSimpleUI::Rows);
    fields("Numbers", &ModalWindowHelpSimpleUI::Numbers);
    fields("Icons", &ModalWindowHelpSimpleUI::Icons);
    fields("Sentences", &ModalWindowHelpSimpleUI::Sentences);
}

// A line without a phrase becomes a gap. The fewer lines there are, the taller each is, up to `mostHeight`.
void ModalWindowHelpSimpleUI::Configure() {
    constexpr float room = 352, gap = 8, mostHeight = 62;
    Commons->Configure(Closer(), Texts().Help());
    const std::vector<HelpPages::Line>& lines = Given().Lines;
    // Counts the lines without a phrase, which take only `gap` units of the room.
    const auto gaps = std::ranges::count(lines, nullptr, &HelpPages::Line::Phrase);
    const float full = static_cast<float>(std::ssize(lines) - gaps);
    // With 10 lines of which 2 are gaps, 8 share 352 - 16 = 336, so each is 42 high. With 4 lines
    // and no gap, 88 is cut to 62. The lower bound of 1 avoids a division by zero if no line has a
    // phrase.
    const float height = std::min(mostHeight, (room - gap * static_cast<float>(gaps)) / std::max(full, 1.0f));
    // Lines beyond the number of rows are not shown.
    for (size_t i = 0; i < Rows.size(); ++i) {
        Rows[i]->SetActive(i < lines.size());
        if (i >= lines.size()) continue;
        const HelpPages::Line& line = lines[i];
        auto* const place = Rows[i]->Get<platform::RectTransform>();
        place->SetSizeDelta({place->SizeDelta().x, line.Phrase ? height : gap});
        Numbers[i]->Reconfigure(line.Number > 0 ? Texts().GetIntAsIString(line.Number) : DirectString::Empty());
        Icons[i]->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), line.Icon));
        Sentences[i]->Reconfigure(line.Phrase ? Texts().GetLocalizedString(line.Phrase) : DirectString::Empty());
    }
}

} // namespace kt7
