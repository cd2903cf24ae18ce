#include "ui/windows/looks/ModalWindowPersonalizeCreatureUI.h"

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "contracts/texts/ILidManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "game/items/Stickers.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

using Options = IPersonalizableOptions;

ModalWindowPersonalizeCreatureUI::~ModalWindowPersonalizeCreatureUI() = default;

void ModalWindowPersonalizeCreatureUI::Describe(platform::Fields<ModalWindowPersonalizeCreatureUI>& fields) {
    using T = ModalWindowPersonalizeCreatureUI;
    fields("Commons", &T::Commons);
    fields("View", &T::View);
    fields("TextName", &T::TextName);
    fields("TextCount", &T::TextCount);
    fields("ButtonSelectCreature", &T::ButtonSelectCreature);
    fields("ButtonSelectSticker", &T::ButtonSelectSticker);
    fields("ButtonFlipX", &T::ButtonFlipX);
    fields("ButtonFlipY", &T::ButtonFlipY);
    fields("ButtonReset", &T::ButtonReset);
    fields("ButtonBuy", &T::ButtonBuy);
    fields("ButtonAd", &T::ButtonAd);
}

IContainerWithCreatures* ModalWindowPersonalizeCreatureUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures*>(Given().State->Container().get());
}

void ModalWindowPersonalizeCreatureUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    View->Reconfigure(DynamicThumbnailCallbacks(Given().State->View(), Fn([] { return true; })));
    Refresh();
}

void ModalWindowPersonalizeCreatureUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<Stickering>& state = Given().State;
    creature_ = state->ItsCreature() ? std::make_shared<EditCreatureEncapsulation>(state->ItsCreature()) : nullptr;
    View->ResetEnabled(creature_ && state->Sticker());
    TextName->ReconfigureOrHide(creature_ ? AsDirectString(creature_->GivenName()) : nullptr);
    TextCount->ReconfigureOrHide(creature_ ? creature_->GetAOfBStickersPlaced(ui) : nullptr);
    ButtonSelectCreature->Reconfigure(
        ButtonReplacementV2Callbacks(ui, creature_ ? IconTypesV2::Swap : IconTypesV2::Fish, Texts().PickFish(),
                                     {Bind<&ModalWindowPersonalizeCreatureUI::PickCreature>(this), true}));
    ButtonSelectSticker->Reconfigure({Bind<&ModalWindowPersonalizeCreatureUI::PickSticker>(this), creature_ != nullptr},
                                     state->Sticker() ? IconTypesV2::None : IconTypesV2::Plus,
                                     state->Sticker() ? state->Sticker()->GetThumbnailInfo(ui) : nullptr);
    const auto flip = [&](ButtonReplacementV2& button, const Text& name, bool x, bool y) {
        button.Reconfigure(ButtonReplacementV2Callbacks(
            name, {Fn(this, [state, x, y] { state->SetFlipped(state->IsFlippedX() != x, state->IsFlippedY() != y); }),
                   creature_ && state->Sticker()}));
    };
    flip(*ButtonFlipX, Texts().StickerCreatureFlipX(), true, false);
    flip(*ButtonFlipY, Texts().StickerCreatureFlipY(), false, true);
    const bool canReset = creature_ && PersonalizeResultExtensions::IsSuccess(creature_->CanResetStickersIn(Tank()));
    ButtonReset->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Close, Texts().Reset(),
        {Fn(this,
            [this] {
                creature_->ResetStickersInWithUIIntegration(Tank(), *UIContext(), Fn(this, [this] { Refresh(); }));
            }),
         canReset}));
    ShowPrices();
}

// Without room for another one both are off, without an advert only that one.
void ModalWindowPersonalizeCreatureUI::ShowPrices() {
    const auto& state = Given().State;
    const auto placement = state->View() ? state->View()->GetPlacementData() : nullptr;
    const bool canPlace = creature_ && state->Sticker() &&
                          PersonalizeResultExtensions::TreatAsSuccessInUI(creature_->CanPlaceStickerAtAllIn(Tank()));
    ButtonBuy->Reconfigure(
        {Fn(this, [this] { Place(Options::NormalPrice); }), canPlace},
        canPlace ? creature_->GetPricePlaceSticker(placement.get(), state->Sticker(), Options::NormalPrice, true)
                 : SimpleMonetaryValueStructBased::NotApplicable(),
        ButtonWithMonetaryValueV2RealOperationDirection::Spend, ButtonWithMonetaryValueV2RealOperationTypes::Basket);
    const bool hasAdvert = canPlace && HasAdverts(UIContext()->AdManager()) &&
                           PersonalizeResultExtensions::IsSuccess(creature_->CanPlaceStickerIn(
                               Tank(), placement.get(), state->Sticker(), Options::AdBlocked));
    ButtonAd->SetEnabled(HasAdverts(UIContext()->AdManager()));
    ButtonAd->Reconfigure(
        {Fn(this, [this] { Place(Options::AdBlocked); }), hasAdvert}, SimpleMonetaryValueStructBased::WatchAd(),
        ButtonWithMonetaryValueV2RealOperationDirection::Spend, ButtonWithMonetaryValueV2RealOperationTypes::Basket);
}

void ModalWindowPersonalizeCreatureUI::PickCreature() {
    UIContext()->UIManager()->ShowSelectCreatureFromAquariums(
        dynamic_cast<Aquarium*>(Given().State->Container().get()), Given().State->ItsCreature().get(), {},
        SimpleEditCreatureEncapsulationFilterCanPlaceStickers::Instance(), MultipleWaterTypes::SaltAndFreshAndJelly,
        Fn([state = Given().State, again = Action<>(Bind<&ModalWindowPersonalizeCreatureUI::Configure>(this))](
               Aquarium& aquarium, Creature& creature) {
            state->Choose(Hold(&creature), Hold<ContainerBase>(&aquarium));
            again();
            return true;
        }));
}

void ModalWindowPersonalizeCreatureUI::PickSticker() {
    UIContext()->UIManager()->ShowSelectStickerPrototype(
        Given().State->Sticker(), nullptr,
        Fn([state = Given().State,
            refresh = Action<>(Bind<&ModalWindowPersonalizeCreatureUI::Refresh>(this))](StickerPrototype& sticker) {
            state->SetSticker(&sticker);
            refresh();
            return true;
        }));
}

// Creature, sticker and place are those of the tap, and it counts also when the window is gone by then.
void ModalWindowPersonalizeCreatureUI::Place(Options option) {
    const auto& state = Given().State;
    const Action<> refresh = Fn(this, [this] { Refresh(); });
    creature_->PlaceStickerInWithUIIntegration(
        Tank(), state->View() ? state->View()->GetPlacementData() : nullptr, state->Sticker(), option, *UIContext(),
        Fn([game = Given().Game, creature = state->ItsCreature(), sticker = state->Sticker(), refresh] {
            GameReal* const career = game->AsReal();
            if (career && career->Missions()) career->Missions()->OnStickerPlacedForMoneyOrAd(*creature, *sticker);
            refresh();
        }));
}

} // namespace kt7
