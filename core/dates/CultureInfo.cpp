#include "core/dates/CultureInfo.h"

#include "platform/base/EnumTable.h"

namespace kt7::SupportedLanguagesExtensions {
namespace {

// clang-format off
constexpr platform::EnumTable<SupportedLanguages, CultureInfo> cultures({
    {SupportedLanguages::English,    {"en-US", "M/d/yyyy",   "h:mm tt", "AM",   "PM", ".", ","}},
    {SupportedLanguages::German,     {"de-DE", "dd.MM.yyyy", "HH:mm",   "AM",   "PM", ",", "."}},
    {SupportedLanguages::Spanish,    {"es-ES", "dd/MM/yyyy", "H:mm",    "a. m.", "p. m.", ",", "."}},
    {SupportedLanguages::French,     {"fr-FR", "dd/MM/yyyy", "HH:mm",   "AM",   "PM", ",", "\u00A0"}},
    {SupportedLanguages::Italian,    {"it-IT", "dd/MM/yyyy", "HH:mm",   "AM",   "PM", ",", "."}},
    {SupportedLanguages::Japanese,   {"ja-JP", "yyyy/MM/dd", "H:mm",    "午前", "午後", ".", ","}},
    {SupportedLanguages::Korean,     {"ko-KR", "yyyy-MM-dd", "tt h:mm", "오전", "오후", ".", ","}},
    {SupportedLanguages::Portuguese, {"pt-PT", "dd/MM/yyyy", "HH:mm",   "da manhã", "da tarde", ",", "\u00A0"}},
    {SupportedLanguages::Russian,    {"ru-RU", "dd.MM.yyyy", "HH:mm",   "AM",   "PM", ",", "\u00A0"}},
    {SupportedLanguages::Turkish,    {"tr-TR", "d.MM.yyyy",  "HH:mm",   "ÖÖ",   "ÖS", ",", ".", true}},
    {SupportedLanguages::Indonesian, {"id-ID", "dd/MM/yyyy", "HH.mm",   "AM",   "PM", ",", "."}},
});
// clang-format on

} // namespace

const CultureInfo& GetCultureInfo(SupportedLanguages language) {
    return cultures.Or(language, cultures[SupportedLanguages::English]);
}

} // namespace kt7::SupportedLanguagesExtensions
