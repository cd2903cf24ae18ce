/*
 * Connects the logic of a value list with the control that displays it, in both directions.
 * ValueListReplacementV2 stores the callbacks and, in Configure, hands them to the view made from
 * its template. The view fills its dropdown or selector and then listens to the logic. A choice by
 * the player goes through OnValueChangedInUI to the logic, and a change in the logic goes through
 * OnValueChangedByNonUI to the control. The shared flag changedByNonUI_ keeps the second path from
 * setting off the first.
 */
#include "ui/widgets/values/ValueListReplacementV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/values/DropdownExtensionV2.h"
#include "ui/widgets/values/SelectorV2.h"

#include <algorithm>

namespace kt7 {

// Turns the icon type into a sprite and delegates to the constructor that takes sprites. The
// context must have a UI manager, since it is used without a check.
ValueListReplacementV2Callbacks::ValueListReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text,
                                                                 IconTypesV2 iconType, Logic logic)
    : ValueListReplacementV2Callbacks(std::move(text), uiContext.UIManager()->GetIconTypeV2Sprite(iconType),
                                      std::move(logic)) {}
ValueListReplacementV2Callbacks::ValueListReplacementV2Callbacks(const IUIContext& uiContext, TextPtr textPrev,
                                                                 IconTypesV2 iconTypePrev, TextPtr textNext,
                                                                 IconTypesV2 iconTypeNext, Logic logic)
    : ValueListReplacementV2Callbacks(std::move(textPrev), uiContext.UIManager()->GetIconTypeV2Sprite(iconTypePrev),
                                      std::move(textNext), uiContext.UIManager()->GetIconTypeV2Sprite(iconTypeNext),
                                      std::move(logic)) {}

ValueListReplacementV2UIBase::~ValueListReplacementV2UIBase() = default;

void ValueListReplacementV2UIBase::Describe(platform::Fields<ValueListReplacementV2UIBase>& fields) {
    fields("OverallText", &ValueListReplacementV2UIBase::OverallText).Optional();
    fields("OverallIcon", &ValueListReplacementV2UIBase::OverallIcon).Optional();
    fields("SelectionText", &ValueListReplacementV2UIBase::SelectionText).Optional();
    fields("SelectionIcon", &ValueListReplacementV2UIBase::SelectionIcon).Optional();
    fields("EffectNoSelection", &ValueListReplacementV2UIBase::EffectNoSelection).Optional();
}

// The control animates its states through handlers found on this view's own object, not on the
// control's.
void ValueListReplacementV2UIBase::StartInternal() {
    ComponentExtensionBase::StartInternal();
    if (IValueListExtensionV2* const extension = ValueListExtension())
        extension->SetStateTransitionHandler(StateTransitionHelper::HandlersOn(Owner()));
}

void ValueListReplacementV2UIBase::DestroyInternal() { Unlisten(); }

// Creates the same bindings that were given to Listen, so no handles have to be stored. Without
// callbacks there is nothing to remove.
void ValueListReplacementV2UIBase::Unlisten() {
    if (!callbacks_) return;
    callbacks_->Unlisten(Bind<&ValueListReplacementV2UIBase::OnValueChangedByNonUI>(this));
    callbacks_->IsInteractable().Unlisten(Bind<&ValueListReplacementV2UIBase::OnIsInteractableChanged>(this));
}

void ValueListReplacementV2UIBase::SetTheOneEncapsulationCallbacks(
    std::shared_ptr<IValueListEncapsulationV2Callbacks> callbacks) {
    // Has to happen while callbacks_ still points to the old logic, which would otherwise go on
    // notifying this view. Passing null therefore just detaches the view.
    Unlisten();
    callbacks_ = std::move(callbacks);
    if (!callbacks_) return;
    callbacks_->IsInteractable().Listen(Bind<&ValueListReplacementV2UIBase::OnIsInteractableChanged>(this), true);
    // Filling the control can raise its change event. The flag marks such events as not coming
    // from the player, so they are not written to the logic.
    changedByNonUI_ = true;
    SetTheOneEncapsulationCallbacksInternal(*callbacks_);
    changedByNonUI_ = false;
    // Makes the first notification reach the control even if it already holds the same entry. A
    // selector, for example, updates its display in SetCurrentEntry and not in InitWith, so
    // skipping the call would leave old content visible.
    force_ = true;
    callbacks_->Listen(Bind<&ValueListReplacementV2UIBase::OnValueChangedByNonUI>(this), true);
    force_ = false;
}

// Passes the player's choice on to the logic, which may destroy this object.
void ValueListReplacementV2UIBase::OnValueChangedInUI(const ValueListEntryV2& entry) {
    // Drops changes that this view has caused itself by filling the control or setting its entry.
    if (!callbacks_ || changedByNonUI_) return;
    const platform::Ref<ValueListReplacementV2UIBase> self(this);
    // The local copy keeps the logic alive until the end of the call, even if the logic destroys
    // this view or gives it other callbacks.
    const std::shared_ptr<IValueListEncapsulationV2Callbacks> callbacks = callbacks_;
    // If the logic refuses, the control goes back to the logic's value. When the control shows B
    // and the logic keeps A, A differs from the control's entry and is set again. The view may be
    // gone by then, hence the test of self.
    if (!callbacks->SetAndReturnIfSet(entry) && self) OnValueChangedByNonUI(callbacks->Get());
}

void ValueListReplacementV2UIBase::OnValueChangedByNonUI(const ValueListEntryV2& entry) {
    IValueListExtensionV2* const extension = ValueListExtension();
    // If the player has chosen B in a control that already reports B as current, the logic's
    // notification about B ends here. SelectorV2AllShown still reports the old entry at that
    // point, so it goes on and gets its text and icon updated.
    if (!extension || (!force_ && extension->CurrentEntry().IsSameObject(entry))) return;
    changedByNonUI_ = true;
    extension->SetCurrentEntry(entry);
    changedByNonUI_ = false;
}

void ValueListReplacementV2UIBase::OnIsInteractableChanged(bool interactable) {
    if (IValueListExtensionV2* const extension = ValueListExtension()) extension->SetInteractable(interactable);
}

void ValueListReplacementV2UIDropdown::Describe(platform::Fields<ValueListReplacementV2UIDropdown>& fields) {
    fields.Base<ValueListReplacementV2UIBase>();
    fields("Dropdown", &ValueListReplacementV2UIDropdown::Dropdown).Mark("OrSelf");
    fields("ItemText", &ValueListReplacementV2UIDropdown::ItemText).Optional();
    fields("ItemImage", &ValueListReplacementV2UIDropdown::ItemImage).Optional();
}
IValueListExtensionV2* ValueListReplacementV2UIDropdown::ValueListExtension() const { return Dropdown; }
void ValueListReplacementV2UIDropdown::AwakeInternal() {
    // The index in the event is ignored; the entry is read from the dropdown itself.
    if (Dropdown) Dropdown->Changed.Add([this](int) { OnValueChangedInUI(Dropdown->CurrentEntry()); }, this);
}

// For lists in which no entry has a picture: hides the picture, and lets the text begin in its place.
static void HidePicture(const platform::Ref<TextReplacementV2>& text,
                        const platform::Ref<ImageReplacementV2>& picture) {
    // The test for an active picture makes repeated calls harmless: once the picture is hidden,
    // the text is not widened a second time.
    if (!text || !picture || !picture->Owner().Active()) return;
    picture->Owner().SetActive(false);
    auto& words = *text->Owner().Get<platform::RectTransform>();
    // The text gets the picture's width less 4. A picture 40 wide gives 36, so a text 200 wide
    // becomes 236 wide.
    const float room = picture->Owner().Get<platform::RectTransform>()->SizeDelta().x - 4;
    words.SetSizeDelta(words.SizeDelta() + platform::Vector2(room, 0));
    // Keeps the right edge in place, so that the text grows to the left only. With a pivot of 0.5,
    // widening by 36 moves each edge by 18, and shifting by 36 * 0.5 = 18 to the left undoes that
    // on the right. With a pivot of 1 no shift is needed.
    words.SetAnchoredPosition(words.AnchoredPosition() - platform::Vector2(room * (1 - words.Pivot().x), 0));
}

void ValueListReplacementV2UIDropdown::SetTheOneEncapsulationCallbacksInternal(
    IValueListEncapsulationV2Callbacks& callbacks) {
    auto* const bounded = dynamic_cast<IValueListEncapsulationV2CallbacksBounded*>(&callbacks);
    // A dropdown needs the complete list of entries, so logic that is not bounded leaves it as it
    // is.
    if (!bounded || !Dropdown) return;
    Dropdown->SetUIContext(UIContext());
    // Each of these parts is optional, and null tells the dropdown that the template has none.
    Dropdown->SetCaptionText(SelectionText ? SelectionText->GetInstanceThinkTwiceBeforeUsing() : nullptr);
    Dropdown->SetCaptionImage(SelectionIcon ? SelectionIcon->GetInstanceThinkTwiceBeforeUsing() : nullptr);
    Dropdown->SetItemText(ItemText ? ItemText->GetInstanceThinkTwiceBeforeUsing() : nullptr);
    Dropdown->SetItemImage(ItemImage ? ItemImage->GetInstanceThinkTwiceBeforeUsing() : nullptr);
    Dropdown->SetAllEntries(bounded->AllEntries());
    const auto hasPicture = [](const platform::DropdownOption& option) { return bool(option.Picture); };
    // Must follow SetAllEntries, as it looks at the options made from the new entries. One option
    // with a picture is enough to keep the pictures; an empty list counts as having none.
    if (std::ranges::any_of(Dropdown->Options(), hasPicture)) return;
    HidePicture(SelectionText, SelectionIcon);
    HidePicture(ItemText, ItemImage);
}

void ValueListReplacementV2UISelector::Describe(platform::Fields<ValueListReplacementV2UISelector>& fields) {
    fields.Base<ValueListReplacementV2UIBase>();
    fields("Selector", &ValueListReplacementV2UISelector::Selector).Mark("OrSelf");
}
IValueListExtensionV2* ValueListReplacementV2UISelector::ValueListExtension() const { return Selector; }
void ValueListReplacementV2UISelector::AwakeInternal() {
    if (Selector) Selector->OnChanged.Add([this](const ValueListEntryV2& entry) { OnValueChangedInUI(entry); }, this);
}
void ValueListReplacementV2UISelector::SetTheOneEncapsulationCallbacksInternal(
    IValueListEncapsulationV2Callbacks& callbacks) {
    if (!Selector) return;
    // Bounded logic gives its entries to a new helper that steps through them. Unbounded logic
    // brings its own helper, which the selector then shares.
    if (auto* const bounded = dynamic_cast<IValueListEncapsulationV2CallbacksBounded*>(&callbacks)) {
        Selector->InitWith(std::make_shared<SelectorV2SelectorHelperBasedOnAllEntries>(bounded->AllEntries()));
    } else if (auto* const unbounded = dynamic_cast<IValueListEncapsulationV2CallbacksUnbounded*>(&callbacks)) {
        // Points to the helper but keeps the callbacks alive, which own the helper.
        Selector->InitWith({Logic(), &unbounded->SelectorHelper()});
    }
    // Assigned after InitWith, so that the previous entry is still released from the icon that
    // displayed it. The new parts are in place before the base class listens to the logic and
    // thereby shows the first value.
    Selector->SelectionText = SelectionText;
    Selector->SelectionIcon = SelectionIcon;
    Selector->EffectNoEntry = EffectNoSelection;
}

void ValueListReplacementV2UISelectorAllShown::Describe(
    platform::Fields<ValueListReplacementV2UISelectorAllShown>& fields) {
    fields.Base<ValueListReplacementV2UIBase>();
    fields("SelectorAllShown", &ValueListReplacementV2UISelectorAllShown::SelectorAllShown).Mark("OrSelf");
}
IValueListExtensionV2* ValueListReplacementV2UISelectorAllShown::ValueListExtension() const { return SelectorAllShown; }
void ValueListReplacementV2UISelectorAllShown::AwakeInternal() {
    if (SelectorAllShown)
        SelectorAllShown->OnChanged.Add([this](const ValueListEntryV2& entry) { OnValueChangedInUI(entry); }, this);
}
void ValueListReplacementV2UISelectorAllShown::SetTheOneEncapsulationCallbacksInternal(
    IValueListEncapsulationV2Callbacks& callbacks) {
    auto* const bounded = dynamic_cast<IValueListEncapsulationV2CallbacksBounded*>(&callbacks);
    if (!bounded || !SelectorAllShown) return;
    // Unlike with SelectorV2, the parts come first here, because InitWith already shows the
    // current entry in them.
    SelectorAllShown->SelectionText = SelectionText;
    SelectorAllShown->SelectionIcon = SelectionIcon;
    SelectorAllShown->InitWith(bounded->AllEntries(), bounded->SupportedEntries(), bounded->Get());
}

void ValueListReplacementV2::Describe(platform::Fields<ValueListReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("ValueListStyle", &ValueListReplacementV2::valueListStyle_);
}

// Returns null as long as there is no context or no UI manager.
platform::SceneObject* ValueListReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    return context && context->UIManager() ? context->UIManager()->GetValueListStyleV2Template(valueListStyle_)
                                           : nullptr;
}

void ValueListReplacementV2::Reconfigure(const std::optional<ValueListReplacementV2Callbacks>& callbacks) {
    // Empty callbacks only hide the object. The stored callbacks and the view's connection to its
    // logic stay as they are.
    SetContainingSceneObjectActiveNonManually(callbacks.has_value());
    if (!callbacks) return;
    // Configure takes no parameters and reads the callbacks from here, so they must be stored
    // before it runs.
    lastCallbacks_ = callbacks;
    ConfigureSafely();
}

void ValueListReplacementV2::Configure() {
    ValueListReplacementV2UIBase* const view = Instance();
    if (!view || !lastCallbacks_) return;
    const ValueListReplacementV2Callbacks& shown = *lastCallbacks_;
    // The cast gives null for controls without such buttons, and also if the view has no control
    // at all, so the texts and sprites for the buttons are then ignored.
    if (auto* const withButtons = dynamic_cast<IValueListExtensionV2WithPreviousAndNext*>(view->ValueListExtension()))
        withButtons->SetPreviousAndNextButtonInfo(shown.TextPrev, shown.SpritePrev, shown.TextNext, shown.SpriteNext);
    if (view->OverallText) view->OverallText->Reconfigure(shown.Text);
    if (view->OverallIcon) view->OverallIcon->Reconfigure(ImageReplacementV2Callbacks(shown.Sprite));
    // Comes last, because it shows the first value, and the buttons should have their new texts
    // and sprites by then.
    view->SetTheOneEncapsulationCallbacks(shown.EncapsulationCallbacks);
}

} // namespace kt7
