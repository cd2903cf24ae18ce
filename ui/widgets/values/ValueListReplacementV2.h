/*
 * Declares the parts of a configurable list of values. ValueListReplacementV2Callbacks bundles the
 * logic with texts and sprites, and ValueListReplacementV2 takes that bundle and creates the view
 * for its style. The view is a ValueListReplacementV2UIBase, which synchronises the logic with a
 * control that it knows only as an IValueListExtensionV2. Three derived views supply that control
 * and fill it: a dropdown, a selector with two buttons, and a selector with toggles.
 */
#pragma once

#include "contracts/widgets/StylesV2.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "core/enums/IconTypesV2.h"
#include "platform/drawing/Sprite.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"

#include <memory>
#include <optional>

namespace kt7 {

class DropdownExtensionV2;
class EffectV2Base;
class IValueListExtensionV2;
class ImageReplacementV2;
class SelectorV2;
class SelectorV2AllShown;
class TextReplacementV2;

// The logic of a value list, and the texts and icons that the list shows in addition to its values.
struct ValueListReplacementV2Callbacks {
    using TextPtr = std::shared_ptr<const IString>;
    using Logic = std::shared_ptr<IValueListEncapsulationV2Callbacks>;

    // Leaves all texts and sprites empty, for a list that shows just its values.
    explicit ValueListReplacementV2Callbacks(Logic logic) : EncapsulationCallbacks(std::move(logic)) {}
    // For an overall text and icon. The members for the two buttons stay empty.
    ValueListReplacementV2Callbacks(TextPtr text, const platform::Sprite& sprite, Logic logic)
        : Sprite(sprite), Text(std::move(text)), EncapsulationCallbacks(std::move(logic)) {}
    // For the texts and sprites of the two buttons. The overall text and icon stay empty.
    ValueListReplacementV2Callbacks(TextPtr textPrev, const platform::Sprite& spritePrev, TextPtr textNext,
                                    const platform::Sprite& spriteNext, Logic logic)
        : SpritePrev(spritePrev),
          TextPrev(std::move(textPrev)),
          SpriteNext(spriteNext),
          TextNext(std::move(textNext)),
          EncapsulationCallbacks(std::move(logic)) {}
    ValueListReplacementV2Callbacks(const IUIContext& uiContext, TextPtr text, IconTypesV2 iconType, Logic logic);
    ValueListReplacementV2Callbacks(const IUIContext& uiContext, TextPtr textPrev, IconTypesV2 iconTypePrev,
                                    TextPtr textNext, IconTypesV2 iconTypeNext, Logic logic);

    static ValueListReplacementV2Callbacks WithCallbacks(Logic logic) {
        return ValueListReplacementV2Callbacks(std::move(logic));
    }
    // Passes IconTypesV2::None, which still goes through the UI manager's sprite lookup, so the
    // context is needed even without an icon.
    static ValueListReplacementV2Callbacks WithGlobalInfoAndCallbacks(const IUIContext& uiContext, TextPtr text,
                                                                      Logic logic) {
        return {uiContext, std::move(text), IconTypesV2::None, std::move(logic)};
    }
    static ValueListReplacementV2Callbacks
    WithNextAndPreviousInfoAndCallbacksForSelector(const IUIContext& uiContext, TextPtr textPrev,
                                                   IconTypesV2 iconTypePrev, TextPtr textNext, IconTypesV2 iconTypeNext,
                                                   Logic logic) {
        return {uiContext, std::move(textPrev), iconTypePrev, std::move(textNext), iconTypeNext, std::move(logic)};
    }

    // The first four members matter only if the view's control has previous and next buttons; a
    // dropdown ignores them.
    platform::Sprite SpritePrev;
    TextPtr TextPrev;
    platform::Sprite SpriteNext;
    TextPtr TextNext;
    platform::Sprite Sprite;
    TextPtr Text;
    // Shared with the view, which holds on to it until it is given other callbacks.
    Logic EncapsulationCallbacks;
};

// The component at the root of a value list's template. Each part may be missing.
class ValueListReplacementV2UIBase : public ComponentExtensionBase {
public:
    ~ValueListReplacementV2UIBase() override;

    // The two overall parts are filled once per configuration. The selection parts are handed on
    // to the control, which updates them whenever its entry changes.
    platform::Ref<TextReplacementV2> OverallText, SelectionText;
    platform::Ref<ImageReplacementV2> OverallIcon, SelectionIcon;
    platform::Ref<EffectV2Base> EffectNoSelection;

    // Null if the template lacks the control, so callers have to test the result.
    virtual IValueListExtensionV2* ValueListExtension() const = 0;
    // Can be called repeatedly: the view stops listening to the previous logic first. Null leaves
    // it without logic, and choices by the player are then ignored.
    void SetTheOneEncapsulationCallbacks(std::shared_ptr<IValueListEncapsulationV2Callbacks> callbacks);

    static void Describe(platform::Fields<ValueListReplacementV2UIBase>& fields);

protected:
    void StartInternal() override;
    void DestroyInternal() override;
    // Fills the dropdown or selector with the values that the logic offers.
    virtual void SetTheOneEncapsulationCallbacksInternal(IValueListEncapsulationV2Callbacks& callbacks) = 0;

    // Derived views call this from their control's change event. The view may no longer exist when
    // it returns.
    void OnValueChangedInUI(const ValueListEntryV2& entry);
    // Already returns the new logic while SetTheOneEncapsulationCallbacksInternal runs, which the
    // selector view needs in order to share ownership.
    const std::shared_ptr<IValueListEncapsulationV2Callbacks>& Logic() const { return callbacks_; }

private:
    void Unlisten();
    // Sets the control's entry unless it is already the current one. While force_ is true it is
    // set in any case.
    void OnValueChangedByNonUI(const ValueListEntryV2& entry);
    void OnIsInteractableChanged(bool interactable);

    // changedByNonUI_ is true while this view itself changes the control, and force_ only while it
    // starts listening to new logic.
    bool changedByNonUI_ = false, force_ = false;
    std::shared_ptr<IValueListEncapsulationV2Callbacks> callbacks_;
};

// Shows the values in a dropdown, and works only with logic that can list all its entries.
class ValueListReplacementV2UIDropdown final : public ValueListReplacementV2UIBase {
public:
    platform::Ref<DropdownExtensionV2> Dropdown;
    // The text and picture of an item in the opened list, as opposed to SelectionText and
    // SelectionIcon, which show the chosen value.
    platform::Ref<TextReplacementV2> ItemText;
    platform::Ref<ImageReplacementV2> ItemImage;

    IValueListExtensionV2* ValueListExtension() const override;
    static void Describe(platform::Fields<ValueListReplacementV2UIDropdown>& fields);

protected:
    void AwakeInternal() override;
    void SetTheOneEncapsulationCallbacksInternal(IValueListEncapsulationV2Callbacks& callbacks) override;
};

// Shows one value at a time between two buttons. It accepts bounded logic as well as unbounded
// logic, which brings its own helper for stepping.
class ValueListReplacementV2UISelector final : public ValueListReplacementV2UIBase {
public:
    platform::Ref<SelectorV2> Selector;

    IValueListExtensionV2* ValueListExtension() const override;
    static void Describe(platform::Fields<ValueListReplacementV2UISelector>& fields);

protected:
    void AwakeInternal() override;
    void SetTheOneEncapsulationCallbacksInternal(IValueListEncapsulationV2Callbacks& callbacks) override;
};

// No template uses it so far.
class ValueListReplacementV2UISelectorAllShown final : public ValueListReplacementV2UIBase {
public:
    // Needs bounded logic, from which it takes both the complete list and the supported entries.
    platform::Ref<SelectorV2AllShown> SelectorAllShown;

    IValueListExtensionV2* ValueListExtension() const override;
    static void Describe(platform::Fields<ValueListReplacementV2UISelectorAllShown>& fields);

protected:
    void AwakeInternal() override;
    void SetTheOneEncapsulationCallbacksInternal(IValueListEncapsulationV2Callbacks& callbacks) override;
};

// Placeholder in a template that creates a control for choosing one of several values, in one of the ValueListStylesV2.
class ValueListReplacementV2 final : public EngineUIReplacementV2<ValueListReplacementV2UIBase> {
public:
    ValueListStylesV2 ValueListStyle() const { return valueListStyle_; }

    // Without callbacks, the list is hidden.
    void Reconfigure(const std::optional<ValueListReplacementV2Callbacks>& callbacks);

    static void Describe(platform::Fields<ValueListReplacementV2>& fields);

protected:
    // Chooses the template by valueListStyle_, which the content can set through Describe.
    platform::SceneObject* TemplateObject() override;
    // Nothing to do, since the style already decides which template is used.
    void Style() override {}
    void Configure() override;

private:
    ValueListStylesV2 valueListStyle_ = ValueListStylesV2::DropDown_160x60;
    // Kept so that Configure can apply them to the view. Empty until the first Reconfigure with
    // callbacks, and not cleared when the list is hidden.
    std::optional<ValueListReplacementV2Callbacks> lastCallbacks_;
};

} // namespace kt7
