#include "core/dates/CultureInfo.h"

namespace kt7::SupportedLanguagesExtensions {
namespace {

// In the order of the languages.
// clang-format off
constexpr CultureInfo cultures[] = {
    {"en-US", "M/d/yyyy",   "h:mm tt", "AM",   "PM", "."},
    {"de-DE", "dd.MM.yyyy", "HH:mm",   "AM",   "PM", ","},
    {"es-ES", "dd/MM/yyyy", "H:mm",    "a. m.", "p. m.", ","},
    {"fr-FR", "dd/MM/yyyy", "HH:mm",   "AM",   "PM", ","},
    {"it-IT", "dd/MM/yyyy", "HH:mm",   "AM",   "PM", ","},
    {"ja-JP", "yyyy/MM/dd", "H:mm",    "午前", "午後", "."},
    {"ko-KR", "yyyy-MM-dd", "tt h:mm", "오전", "오후", "."},
    {"pt-PT", "dd/MM/yyyy", "HH:mm",   "da manhã", "da tarde", ","},
    {"ru-RU", "dd.MM.yyyy", "HH:mm",   "AM",   "PM", ","},
    {"tr-TR", "d.MM.yyyy",  "HH:mm",   "ÖÖ",   "ÖS", ","},
    {"id-ID", "dd/MM/yyyy", "HH.mm",   "AM",   "PM", ","},
};
// clang-format on

} // namespace

const CultureInfo& GetCultureInfo(SupportedLanguages language) {
    return cultures[platform::IsDefined(language) ? static_cast<size_t>(language) : 0];
}

} // namespace kt7::SupportedLanguagesExtensions
