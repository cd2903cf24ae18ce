/*
 * Gives an input field its content, length limit and hint texts from one of two sources. The
 * given-name variant reads and writes a named object and asks the given name manager for the limit
 * and texts that fit the object's type. The simple variant keeps the functions and fixed values
 * that its creator passes in.
 */
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"

#include "contracts/creatures/IGivenNameManager.h"
#include "contracts/items/NameTraits.h"
#include "core/texts/IString.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

IInputFieldEncapsulationV2Callbacks::~IInputFieldEncapsulationV2Callbacks() = default;

InputFieldEncapsulationV2CallbacksGivenNameImpl::InputFieldEncapsulationV2CallbacksGivenNameImpl(
    GameBase& game, std::shared_ptr<IGivenNamedWritable> named, bool interactable)
    : named_(std::move(named)),
      givenNameManager_(*game.GameContext().GivenNameManager()),
      isInteractable_(interactable, game.GameContext().ObservableObjectContext()) {}

namespace {
// A null object maps to the type Empty, so the limit and texts can still be requested without a
// name to edit.
IGivenNameManagerGivenNameTypes TypeOf(const std::shared_ptr<IGivenNamedWritable>& named) {
    return named ? named->GivenNameType() : IGivenNameManagerGivenNameTypes::Empty;
}
} // namespace

int InputFieldEncapsulationV2CallbacksGivenNameImpl::MaxLength() {
    return givenNameManager_.GetMaxLength(TypeOf(named_));
}
std::string InputFieldEncapsulationV2CallbacksGivenNameImpl::Get() { return named_ ? named_->GivenName() : ""; }
std::shared_ptr<const IString> InputFieldEncapsulationV2CallbacksGivenNameImpl::Placeholder() {
    return givenNameManager_.GetPlaceHolderText(TypeOf(named_));
}
std::shared_ptr<const IString> InputFieldEncapsulationV2CallbacksGivenNameImpl::DescriptiveText() {
    return givenNameManager_.GetDescriptionText(TypeOf(named_));
}
bool InputFieldEncapsulationV2CallbacksGivenNameImpl::SetAndReturnIfSet(const std::string& text) {
    // Rejects an empty text and one of spaces only, such as "   ". Other texts go on unchanged: "
    // Bob" keeps its leading space.
    if (text.find_first_not_of(' ') == text.npos) return false; // the old name stays
    // False without a named object, or if SetGivenName reports a result that is not a success.
    return named_ && SetGivenNameResultsExtensions::IsSuccess(named_->SetGivenName(text));
}

InputFieldEncapsulationV2CallbacksSimpleImpl::InputFieldEncapsulationV2CallbacksSimpleImpl(
    Func<std::string> getter, Func<bool, std::string> setter, bool defaultInteractable,
    std::shared_ptr<const IString> placeholder, int maxLength, std::optional<IconTypesV2> descriptiveIcon,
    const ObservableObjectBaseContext& context)
    : getter_(std::move(getter)),
      setter_(std::move(setter)),
      placeholder_(std::move(placeholder)),
      maxLength_(maxLength),
      descriptiveIcon_(descriptiveIcon),
      isInteractable_(defaultInteractable, context) {}

// This variant has no description to offer, so it returns the empty string object.
std::shared_ptr<const IString> InputFieldEncapsulationV2CallbacksSimpleImpl::DescriptiveText() {
    return DirectString::Empty();
}

} // namespace kt7
