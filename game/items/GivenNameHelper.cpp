#include "game/items/GivenNameHelper.h"

#include "core/texts/Utf16.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

GivenNameHelper::GivenNameHelper(IGivenNameManagerGivenNameTypes type, GameBase& game)
    : type_(type), game_(game), name_("", game.GameContext().ObservableObjectContext()) {}
GivenNameHelper::~GivenNameHelper() = default;

IGivenNamedWritableSetGivenNameResults GivenNameHelper::SetGivenName(const std::string& name) {
    const std::string_view kept = Utf16Prefix(name, static_cast<size_t>(GivenNameTypeExtensions::GetLength(type_)));
    if (kept != name_.Get()) game_.SetSaveMightBeDirty();
    name_.Set(std::string(kept));
    return kept.size() == name.size() ? IGivenNamedWritableSetGivenNameResults::Success
                                      : IGivenNamedWritableSetGivenNameResults::SuccessShortened;
}

} // namespace kt7
