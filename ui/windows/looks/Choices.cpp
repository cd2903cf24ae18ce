/*
 * Shows a list of cards from which the player picks one, whatever kind of thing the cards stand
 * for. When the window is configured, it asks its ChoiceWindow for the current Choices and wraps
 * each one in a ChoiceModel, which a ChoiceCardUI then displays. A click runs the model's action,
 * which wraps the choice's own callback in the window's closer.
 */
#include "ui/windows/looks/Choices.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

ChoiceModel::~ChoiceModel() = default;
ChoiceCardUI::~ChoiceCardUI() = default;
ModalWindowChoiceUI::~ModalWindowChoiceUI() = default;

// Two models are the same if they stand for the same Thing, even if their names or levels differ.
// A null or foreign model gives a failed cast and so false.
bool ChoiceModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const ChoiceModel*>(other);
    return same && same->Shown.Thing == Shown.Thing;
}
// The copy carries the bare pointer without Holder, so it doesn't keep the item alive. That is
// enough, because the pointer is merely compared.
ScrollModelBase::Ptr ChoiceModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<ChoiceModel>(Choice{.Thing = Shown.Thing}, Action<>());
}

void ChoiceCardUI::Describe(platform::Fields<ChoiceCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ButtonChoose", &ChoiceCardUI::ButtonChoose);
    fields("ObjectLocked", &ChoiceCardUI::ObjectLocked);
    fields("TextLevel", &ChoiceCardUI::TextLevel);
}

void ChoiceCardUI::ShowModel(ChoiceModel& model) {
    const Choice& shown = model.Shown;
    const bool isLocked = shown.Level != nullptr;
    TextName->ReconfigureOrHide(shown.Name);
    TextDetails->ReconfigureOrHide(shown.Details);
    Dim(isLocked);
    ObjectLocked->SetActive(isLocked);
    if (isLocked) TextLevel->Reconfigure(shown.Level);
    // A card is disabled if its level is missing or if the choice has no callback, so a locked
    // item can't be chosen even if it has one.
    ButtonChoose->SetEnabled(!isLocked && shown.OnChoose);
    ButtonChoose->Reconfigure(
        ButtonReplacementV2Callbacks(UIContext()->LidManager()->Select(), {model.OnChoose, true}));
}

void ModalWindowChoiceUI::Describe(platform::Fields<ModalWindowChoiceUI>& fields) {
    fields("Commons", &ModalWindowChoiceUI::Commons);
    fields("List", &ModalWindowChoiceUI::List);
}

void ModalWindowChoiceUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    const Choices choices = Given().All(*UIContext());
    if (TextReplacementV2* const text = List->Params.TextNoItemsDerived())
        text->Reconfigure(choices.NothingHere ? choices.NothingHere : Texts().NoMatchingItems());
    List->ShowCards<ChoiceCardUI>();
    List->Data.clear();
    // Stays -1 if no item is the present one; the list isn't scrolled then.
    int present = -1;
    for (const Choice& choice : choices.All) {
        // An empty callback must give an empty action, not a closer around nothing.
        const auto model =
            std::make_shared<ChoiceModel>(choice, choice.OnChoose ? Closer(choice.OnChoose) : Action<>());
        if (choice.Thing == choices.Present) {
            model->OnSelected();
            // Taken before push_back, so the size equals the index that the model is about to get:
            // with two models in the list, the third gets 2.
            present = static_cast<int>(List->Data.size());
        }
        List->Data.push_back(model);
    }
    List->OnRectChanged();
    List->NotifyListChangedExternally();
    // Comes last, since the index refers to the new data, which the list has to know first.
    if (present >= 0) List->ScrollTo(present, 0.5f, 0.5f);
}

} // namespace kt7
