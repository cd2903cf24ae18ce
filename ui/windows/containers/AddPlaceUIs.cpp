/*
 * Runs two windows that each create a real nursery or habitat, show its picture, slots and price,
 * and have that same object added to the game when the player buys it. Configure creates the offer
 * on its first call and fills the widgets on every call. After a purchase, the callback in Buy
 * closes the window and then tells the opener. OnClosing keeps the player's choice for the next
 * window, and DestroyInternal removes what the game didn't take over. The nursery window holds two
 * plans, and the chosen water decides which one its methods work with.
 */
#include "ui/windows/containers/AddPlaceUIs.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/nurseries/NurseryPrototype.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/PlannedPlaces.h"

#include <fmt/core.h>

namespace kt7 {

namespace {

void ShowPrice(ButtonWithMonetaryValueV2Real& button, const Action<>& buy,
               const SimpleMonetaryValueStructBased& price) {
    button.Reconfigure({buy, true}, price, ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                       ButtonWithMonetaryValueV2RealOperationTypes::Basket);
}

// The name that the new part of the deep ocean had when the window closed. The window proposes it the next time.
struct LastDeepHabitat final : IWindowSessionData {
    std::string Name;
};

} // namespace

using NurseryView = ModalWindowAddNurseryUIV2;
using NurseryTypes = ILogicNurseryPrototypeNurseryTypes;

NurseryView::ModalWindowAddNurseryUIV2() = default;
NurseryView::~ModalWindowAddNurseryUIV2() = default;

void NurseryView::Describe(platform::Fields<NurseryView>& fields) {
    fields("Commons", &NurseryView::Commons);
    fields("Picture", &NurseryView::Picture);
    fields("InputFieldName", &NurseryView::InputFieldName);
    fields("ValueListWaterType", &NurseryView::ValueListWaterType);
    fields("TextSlots", &NurseryView::TextSlots);
    fields("ButtonBuy", &NurseryView::ButtonBuy);
}

// Called by the first Configure only. It creates both plans, since the water that is chosen later
// decides which of them is for sale.
void NurseryView::Begin() {
    GameBase& game = *Given().Game;
    const auto plan = [&game](NurseryTypes type) {
        NurseryPrototype* const kind = game.Nurseries().GetTheOnePrototype(type);
        return std::make_shared<EditNurseryEncapsulation>(kind->GetDefaultCreationParameters().Create(game));
    };
    // The first nursery has a prototype of its own: with 0 nurseries in the game this plan is
    // RectFirstBuy, with 1 or more it is Rect. The round plan doesn't depend on the count.
    rect_ = plan(game.Nurseries().Count() == 0 ? NurseryTypes::RectFirstBuy : NurseryTypes::Rect);
    round_ = plan(NurseryTypes::Round);
    // The name is kept apart from the plans, so that it survives a switch between them. Buy gives
    // it to the plan that is bought.
    name_ = rect_->GivenName();
    const auto last = UIContext()->SessionManager()->WindowData().Get<ModalWindowAddNurserySessionData>(WindowType());
    // The first source that names a water wins: the record, then the last window of this type,
    // then the rectangular plan. If the record has no water and the last window closed with Fresh,
    // this one starts with Fresh. A None in the record counts as no water.
    IndividualWaterTypes water = Given().WaterType.value_or(IndividualWaterTypes::None);
    if (IndividualWaterTypesExtensions::IsNone(water) && last) water = last->WaterType;
    if (IndividualWaterTypesExtensions::IsNone(water)) water = rect_->CurrentWaterType();
    // The list joins the waters of both plans, because choosing a water also chooses the plan.
    // Asking only one plan would hide waters that just the other supports.
    const auto waters = [this](bool considerSkills) {
        return rect_->GetSupportedWaterTypes(considerSkills) | round_->GetSupportedWaterTypes(considerSkills);
    };
    waterChoice_ = ChoiceOfWater(waters(false), waters(true), water, *UIContext());
    waterChoice_->Listen(Action<ValueListEntryV2>(Bind<&NurseryView::OnWaterChanged>(this)), true);
}

void NurseryView::Configure() {
    // Later calls keep the plans, the name and the water, and only fill the widgets again.
    if (!rect_) Begin();
    Commons->Configure(Closer(), Header(), Help(), {}, HelpPages::IconOf(WindowType()));
    ValueListWaterType->Reconfigure(ValueListReplacementV2Callbacks::WithNextAndPreviousInfoAndCallbacksForSelector(
        *UIContext(), nullptr, IconTypesV2::Previous, nullptr, IconTypesV2::Next, waterChoice_));
    AskForName(*InputFieldName, *this, name_, Texts().NurseryGivenNamePlaceholder(), *UIContext());
    ShowFigures();
}

void NurseryView::OnWaterChanged(const ValueListEntryV2& entry) {
    // This must come first, since Current() picks the plan by water_. After a change from another
    // water to a jelly-only one, the next line sets the water of round_, while rect_ keeps the
    // water it had.
    water_ = entry.GetObject<IndividualWaterTypes>();
    Current()->ResetWaterType(water_);
    ShowFigures();
    OnWaterChosen(water_, *UIContext());
}

// Picture, slots and price all come from the current plan, so they are refreshed together whenever
// the plan or its water may have changed.
void NurseryView::ShowFigures() {
    Picture->Show(Current()->GetThumbnailInfo(*UIContext()));
    TextSlots->Reconfigure(AsDirectString(fmt::format("{}", Current()->MaxSlotCount())), Texts().NurserySlots());
    ShowPrice(*ButtonBuy, Bind<&NurseryView::Buy>(this), Current()->GetPriceBuy(Given().Game->Nurseries()));
}

void NurseryView::Buy() {
    // Ignores taps while the window is still opening or already closing, so that a late tap
    // doesn't start another purchase.
    if (!IsFullyShown()) return;
    const std::shared_ptr<EditNurseryEncapsulation> nursery = Current();
    // Only the plan being bought gets the name, and it gets it before it joins the game's
    // nurseries.
    static_cast<void>(nursery->ToNursery()->SetGivenName(name_));
    const auto onBought = Fn(this, [this](const std::shared_ptr<EditNurseryEncapsulation>& bought) {
        // A copy, so that the call below doesn't need the window or its record to outlive Close.
        // Without a closing animation, the window's movement can end before Close returns.
        const auto tell = Given().OnBought;
        Close();
        tell(bought);
    });
    nursery->AddToWithUIIntegration(Given().Game->Nurseries(), *UIContext(), onBought);
}

void NurseryView::OnClosing() {
    const auto last = std::make_shared<ModalWindowAddNurserySessionData>();
    // Remembered with or without a purchase, under the window's type, where Begin looks for it.
    last->WaterType = water_;
    UIContext()->SessionManager()->WindowData().Remember(WindowType(), last);
}

void NurseryView::DestroyInternal() {
    // After the round plan is bought, only the rectangular one is destroyed; without a purchase,
    // both are. The exchange leaves null behind, so a repeated call does nothing, and neither does
    // a call for a window that was never configured.
    for (auto* const plan : {&rect_, &round_})
        if (const auto nursery = std::exchange(*plan, nullptr))
            if (!Given().Game->Nurseries().Items().Contains(nursery->ToNursery()))
                nursery->ToNursery()->DestroyContainer();
}

using HabitatView = ModalWindowAddDeepHabitatUIV2;

HabitatView::ModalWindowAddDeepHabitatUIV2() = default;
HabitatView::~ModalWindowAddDeepHabitatUIV2() = default;

void HabitatView::Describe(platform::Fields<HabitatView>& fields) {
    fields("Commons", &HabitatView::Commons);
    fields("Picture", &HabitatView::Picture);
    fields("InputFieldName", &HabitatView::InputFieldName);
    fields("TextSlots", &HabitatView::TextSlots);
    fields("ButtonBuy", &HabitatView::ButtonBuy);
}

void HabitatView::Configure() {
    GameBase& game = *Given().Game;
    // The remembered name is applied only together with the creation. On a later call it would
    // overwrite what the player has typed since.
    if (!habitat_) {
        HabitatPrototype* const kind =
            game.Habitats().GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep);
        habitat_ = std::make_shared<EditHabitatEncapsulation>(kind->GetDefaultCreationParameters().Create(game));
        const auto last = UIContext()->SessionManager()->WindowData().Get<LastDeepHabitat>(WindowType());
        if (last) static_cast<void>(habitat_->ToHabitat()->SetGivenName(last->Name));
    }
    const IUIContext& ui = *UIContext();
    Commons->Configure(Closer(), Header(), Help(), {}, HelpPages::IconOf(WindowType()));
    // Unlike the nursery window, this one has a single plan, so the field edits the habitat's own
    // name. That is why Buy sets no name and OnClosing reads it from the habitat.
    InputFieldName->Reconfigure(InputFieldReplacementV2Callbacks(habitat_->GetGivenNameEncapsulationV2Callbacks()));
    Picture->Show(habitat_->GetThumbnailInfo(ui));
    const int places =
        habitat_->GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true).AmountAny;
    TextSlots->Reconfigure(AsDirectString(fmt::format("{}", places)), Texts().HabitatSlots());
    ShowPrice(*ButtonBuy, Bind<&HabitatView::Buy>(this), habitat_->GetCurrentPrice(game.Habitats()));
}

void HabitatView::Buy() {
    if (!IsFullyShown()) return;
    const auto onBought = Fn(this, [this](const std::shared_ptr<EditHabitatEncapsulation>& bought) {
        // Copied before Close for the same reason as in the nursery window.
        const auto tell = Given().OnBought;
        Close();
        tell(bought);
    });
    habitat_->AddToWithUIIntegration(Given().Game->Habitats(), *UIContext(), onBought);
}

// Reads habitat_, so it must run before DestroyInternal empties it. The name is also kept after a
// purchase, and is then proposed for the next habitat.
void HabitatView::OnClosing() {
    const auto last = std::make_shared<LastDeepHabitat>();
    last->Name = habitat_->GivenName();
    UIContext()->SessionManager()->WindowData().Remember(WindowType(), last);
}

void HabitatView::DestroyInternal() {
    const auto habitat = std::exchange(habitat_, nullptr);
    // A bought habitat belongs to the game and must outlive the window, so only one that is
    // missing from the game's habitats is destroyed.
    if (habitat && !Given().Game->Habitats().Items().Contains(habitat->ToHabitat()))
        habitat->ToHabitat()->DestroyContainer();
}

} // namespace kt7
