#include "ui/huds/EditHud.h"

#include "contracts/screen/ScreenPosition.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/huds/ChosenMark.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

#include <algorithm>

namespace kt7 {

static constexpr double SecondsBetweenPrices = 0.25;

EditHud::~EditHud() = default;

void EditHud::Describe(platform::Fields<EditHud>& fields) {
    fields.Base<TankHud>();
    fields("WhileNothing", &EditHud::WhileNothing);
    fields("WhileChosen", &EditHud::WhileChosen);
    fields("Chosen", &EditHud::Chosen);
    fields("ButtonList", &EditHud::ButtonList);
    fields("ButtonDeleteAll", &EditHud::ButtonDeleteAll);
    fields("ButtonSelectionInfo", &EditHud::ButtonSelectionInfo);
    fields("ButtonSelectionDelete", &EditHud::ButtonSelectionDelete);
    fields("ToggleLockState", &EditHud::ToggleLockState).Optional();
    fields("Used", &EditHud::Used);
}

void EditHud::Priced::Show(const Price& price) {
    if (Last == price) return;
    Last = price;
    Button->ReconfigurePrice(Name, Logic, price, Gradient);
}

void EditHud::OnChosen() {
    isChosen_ = WhereChosen().has_value();
    WhileChosen->SetActive(isChosen_);
    WhileNothing->SetActive(!isChosen_);
    if (isChosen_)
        Chosen->ShowName(NameOfChosen());
    else
        Chosen->Hide();
    ShowLock();
    Recalculate();
    RefreshPrices();
}

// The toggle keeps the selected item alive until the selection changes or Free is called.
void EditHud::ShowLock() {
    const auto lock = isChosen_ && ToggleLockState ? NewLock() : nullptr;
    if (ToggleLockState) ToggleLockState->Reconfigure(IconTypesV2::Locked, IconTypesV2::Unlocked, "hud.lock", lock);
    if (!lock) return OnLockChanged(false);
    lock->Listen(Fn(this, [this](bool isLocked) { OnLockChanged(isLocked); }), true);
}

void EditHud::OnLockChanged(bool isLocked) {
    ExplainLocked({ButtonSelectionDelete.Get()}, isLocked);
    Recalculate();
}

void EditHud::ExplainLocked(std::initializer_list<HudPressable*> refused, bool isLocked) {
    const Func<std::shared_ptr<const IString>> why =
        Fn(this, [this] { return Texts().GetLocalizedString("error.locked"); });
    for (HudPressable* const each : refused) each->Explain(isLocked ? why : Func<std::shared_ptr<const IString>>());
}

void EditHud::Free() {
    if (ToggleLockState) ToggleLockState->Reconfigure(IconTypesV2::Locked, IconTypesV2::Unlocked, "hud.lock", nullptr);
    TankHud::Free();
}

void EditHud::OnFrame() {
    TankHud::OnFrame();
    if (!Place() || !isChosen_) return;
    const std::optional<ScreenPosition> where = WhereChosen();
    if (!where) return OnChosen();
    Chosen->Follow(*where);
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (now < pricesAgainAt_) return;
    pricesAgainAt_ = now + SecondsBetweenPrices;
    RefreshPrices();
}

void EditHud::FlyFrom(HudButton& button, const Price& price) { button.Button->EmitMonetaryValueNow(price); }

void EditHud::ExplainSellAll(int count, std::string_view nothingHere) {
    const auto why = Fn(this, [this, nothingHere] { return Texts().GetLocalizedString(nothingHere); });
    ButtonDeleteAll->Explain(count > 0 ? Func<std::shared_ptr<const IString>>() : why);
}

void EditHud::ShowUsed(IconTypesV2 icon, int used, int maximum) {
    const float share = maximum > 0 ? std::min(static_cast<float>(used) / static_cast<float>(maximum), 1.0f) : 1;
    const auto logic = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
        Fn([share] { return share; }), Action<float>(), FloatRange::ZeroToOne(), false,
        UIContext()->ObservableObjectContext(), Fn([used, maximum](float) { return used >= maximum; }),
        Fn([text = Texts().GetAOfB(used, maximum)](float) { return text; }));
    Used->Reconfigure(SliderReplacementV2Callbacks(*UIContext(), {}, icon, logic));
}

} // namespace kt7
