#pragma once

#include "contracts/items/ItemAttributes.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/Cards.h"

#include <memory>
#include <string>
#include <vector>

// The card of a creature or decoration that the player owns, in a container or in the storage.
namespace kt7 {

class Encapsulation;
class ExtendedTextV2;
class IToggleEncapsulationV2Callbacks;
class MultipleAttributesShowerV2;
class ProgressIndicatorV2;
class ProgressIndicatorV2ISpecification;
class ToggleReplacementV2;

// The main button of a card: its text, what it does, and the price if it isn't free.
struct OwnedCardDeed {
    std::shared_ptr<const IString> Name = {};
    OperationWithMethodAndPermission<>::Pointer Run = {};
    SimpleMonetaryValueStructBased Cost = SimpleMonetaryValueStructBased::NotApplicable();
};

struct OwnedCardSettings {
    using Text = std::shared_ptr<const IString>;
    using Operation = OperationWithMethodAndPermission<>::Pointer;
    using Price = SimpleMonetaryValueStructBased;
    // Adds the listener `onChange` to an observed object, or removes it if `listens` is false.
    using Change = std::function<void(const Action<>& onChange, bool listens)>;
    using OnSold = Action<Price>;

    template <class TSource>
    static Change ChangeOf(TSource& source) {
        return [&source](const Action<>& onChange, bool listens) {
            listens ? source.Listen(onChange, false) : source.Unlisten(onChange);
        };
    }
    template <class F>
    static Operation Always(F&& run) {
        return std::make_shared<OperationWithMethodAndPermission<>>(std::forward<F>(run));
    }

    std::shared_ptr<Encapsulation> Thing; // a facade with a picture
    Func<Text> Name = {}, Details = {};
    Func<std::shared_ptr<ProgressIndicatorV2ISpecification>> Progress = {}; // of the creature's growth
    Func<IconTypesV2> StillIs = {};                      // icon of an egg or a parcel, if it is still one; else None
    Func<ILogicAttributedMultipleAttributes> Signs = {}; // e.g. caught, recoloured or a hybrid
    std::string Shapes = {};                             // the number of its variants, as text
    Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>> Lock = {};
    Operation Info = {};
    Func<OwnedCardDeed> Main = {}; // the main button; if it has no operation, it opens the info
    Func<Price> PriceSell = {};
    Func<bool> CanSell = {};
    Action<Action<Price>> Sell = {}; // reports how much was paid

    // When one of `Growth` changes, only the texts and the sell button are refreshed; for `Changes`, also the icons,
    // the progress and the main button.
    std::vector<Change> Changes = {}, Growth = {};
};

class OwnedCardModel final : public ItemModelBase {
public:
    explicit OwnedCardModel(OwnedCardSettings settings) : ItemModelBase(settings.Info), Shown(std::move(settings)) {}
    ~OwnedCardModel() override;

    const OwnedCardSettings Shown;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override;
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class OwnedCardUI final : public ItemCardOf<OwnedCardModel> {
public:
    ~OwnedCardUI() override;

    platform::Ref<ImageReplacementV2> ImageStillIs;
    platform::Ref<ProgressIndicatorV2> ProgressIndicator;
    platform::Ref<MultipleAttributesShowerV2> AttributesShower;
    platform::Ref<ExtendedTextV2> ExtendedTextVariantCount;
    platform::Ref<ToggleReplacementV2> ToggleLock;
    platform::Ref<ButtonReplacementV2> ButtonMain, ButtonDelete;
    static void Describe(platform::Fields<OwnedCardUI>& fields);

protected:
    void ShowModel(OwnedCardModel& model) override;
    void DestroyInternal() override;

private:
    void Listen(bool listens);
    void Refresh();
    void ShowFigures();

    std::shared_ptr<OwnedCardModel> shown_;
};

} // namespace kt7
