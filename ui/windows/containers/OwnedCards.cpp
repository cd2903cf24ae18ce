#include "ui/windows/containers/OwnedCards.h"

#include "contracts/lists/Encapsulation.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/money/CurrencyExtensions.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

namespace kt7 {

OwnedCardModel::~OwnedCardModel() = default;
OwnedCardUI::~OwnedCardUI() = default;

std::shared_ptr<I2DThumbnailInfo> OwnedCardModel::Picture(const IUIContext& uiContext) {
    auto* const pictured = dynamic_cast<IThumbnailProviderInEncapsulation*>(Shown.Thing.get());
    return pictured ? pictured->GetThumbnailInfo(uiContext) : InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible();
}
bool OwnedCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const OwnedCardModel*>(other);
    return same && Shown.Thing->ConsiderSameUnderlyingModel(same->Shown.Thing.get());
}
ScrollModelBase::Ptr OwnedCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<OwnedCardModel>(OwnedCardSettings{.Thing = Shown.Thing});
}

void OwnedCardUI::Describe(platform::Fields<OwnedCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ProgressIndicator", &OwnedCardUI::ProgressIndicator);
    fields("ToggleLock", &OwnedCardUI::ToggleLock);
    fields("ButtonMain", &OwnedCardUI::ButtonMain);
    fields("ButtonDelete", &OwnedCardUI::ButtonDelete);
}

void OwnedCardUI::ShowModel(OwnedCardModel& model) {
    const IUIContext& ui = *UIContext();
    Listen(false);
    shown_ = std::dynamic_pointer_cast<OwnedCardModel>(Hold(&model));
    const OwnedCardSettings& thing = shown_->Shown;

    const auto lock = thing.Lock ? thing.Lock() : nullptr;
    ToggleLock->Owner().SetActive(lock != nullptr);
    if (lock) ToggleLock->Reconfigure(ToggleReplacementV2Callbacks(*UIContext(), IconTypesV2::Locked, lock));
    const auto progress = thing.Progress ? thing.Progress() : nullptr;
    ProgressIndicator->SetEnabled(progress != nullptr);
    if (progress) ProgressIndicator->Reconfigure(progress);
    TextDetails->Owner().SetActive(!progress);

    const auto& main = thing.OnMain ? thing.OnMain : thing.Info;
    const auto label = thing.OnMain ? thing.Main : ui.LidManager()->Info();
    const auto callbacks = main->AsButtonEncapsulationV2Callbacks(ui);
    ButtonMain->Reconfigure(
        thing.MainPrice.IsNotApplicable()
            ? ButtonReplacementV2Callbacks(label, callbacks)
            : ButtonReplacementV2Callbacks(ui, CurrencyExtensions::GetIconV2(thing.MainPrice.Currency),
                                           AsDirectString(thing.MainPrice.GetText(ui, false)), callbacks));
    Listen(true);
    Refresh();
}

void OwnedCardUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const OwnedCardSettings& thing = shown_->Shown;
    TextName->Reconfigure(thing.Name());
    if (thing.Details) TextDetails->Reconfigure(thing.Details());
    ButtonDelete->SetEnabled(static_cast<bool>(thing.Sell));
    if (!thing.Sell) return;
    const OwnedCardSettings::Price price = thing.PriceSell();
    const Action<> sell = Fn(this, [this, thing = shown_] {
        const OwnedCardSettings::Price paid = thing->Shown.PriceSell(); // asked before: afterwards there is none
        thing->Shown.Sell(Fn(this, [this, paid] { ButtonDelete->EmitMonetaryValueNow(paid); }));
    });
    ButtonDelete->Reconfigure(ButtonReplacementV2Callbacks(ui, CurrencyExtensions::GetIconV2(price.Currency),
                                                           AsDirectString(price.GetText(ui, false)),
                                                           {sell, thing.CanSell()}));
}

void OwnedCardUI::Listen(bool listens) {
    if (!shown_) return;
    for (const auto& change : shown_->Shown.Changes) change(Bind<&OwnedCardUI::Refresh>(this), listens);
}
void OwnedCardUI::DestroyInternal() {
    ItemCardOf::DestroyInternal();
    Listen(false);
    shown_ = nullptr;
}

} // namespace kt7
