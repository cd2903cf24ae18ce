#pragma once

#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/Cards.h"

#include <memory>
#include <vector>

// The card of what the player owns: creatures and decorations, in their tanks and in the storage.
namespace kt7 {

class Encapsulation;
class IToggleEncapsulationV2Callbacks;
class ProgressIndicatorV2;
class ProgressIndicatorV2ISpecification;
class ToggleReplacementV2;

struct OwnedCardSettings {
    using Text = std::shared_ptr<const IString>;
    using Operation = OperationWithMethodAndPermission<>::Pointer;
    using Price = SimpleMonetaryValueStructBased;

    std::shared_ptr<Encapsulation> Thing; // with a picture
    Func<Text> Name = {}, Details = {};   // asked again whenever one of these changes
    std::vector<std::function<void(const Action<>& onChange, bool listens)>> Changes = {};
    Func<std::shared_ptr<ProgressIndicatorV2ISpecification>> Progress = {}; // of growth, in place of the details
    Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>> Lock = {};
    Operation Info = {};
    // What is done most here, with its price if there is one; none: the info
    Text Main = {};
    Price MainPrice = Price::NotApplicable();
    Operation OnMain = {};
    // Selling: what it brings, and whether it can be had now. Tells what was paid.
    Func<Price> PriceSell = {};
    Func<bool> CanSell = {};
    Action<Action<>> Sell = {};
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

    platform::Ref<ProgressIndicatorV2> ProgressIndicator;
    platform::Ref<ToggleReplacementV2> ToggleLock;
    platform::Ref<ButtonReplacementV2> ButtonMain, ButtonDelete;
    static void Describe(platform::Fields<OwnedCardUI>& fields);

protected:
    void ShowModel(OwnedCardModel& model) override;
    void DestroyInternal() override;

private:
    void Listen(bool listens);
    void Refresh();

    std::shared_ptr<OwnedCardModel> shown_;
};

} // namespace kt7
