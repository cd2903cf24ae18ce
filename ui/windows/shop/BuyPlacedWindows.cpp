/*
 * Runs the shops for things that are placed in a tank, with one flow for four kinds of offer.
 * Configure opens the list, which calls Items for the offers and CardOf for their cards. A tap on
 * a card goes through Set, which places or buys the offer, and then through OnSet, which tells the
 * graphics and closes the window. What differs between the kinds is settled at compile time, by
 * overloads on the tank's type and by `if constexpr` on the offer's type.
 */
#include "ui/windows/shop/BuyPlacedWindows.h"

#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/ContainerBase.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Scattered.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

namespace {

template <class TOffer>
constexpr bool IsBackground = std::is_same_v<TOffer, BuyBackgroundEncapsulation>;
template <class TOffer>
constexpr bool IsLight = std::is_same_v<TOffer, EditLightPrototypeEncapsulation>;

// Overloads for what differs between backgrounds, gravel, lights and carpets.
auto KindsFor(IContainerWithBackgrounds& tank) { return tank.GetAvailableBackgroundPrototypesShop(true); }
auto KindsFor(IContainerWithGravels& tank) { return tank.GetAvailableGravelPrototypesShop(); }
auto KindsFor(IContainerWithLights& tank) { return tank.GetAvailableLightPrototypesShop(true); }
auto KindsFor(IContainerWithScattereds& tank) { return tank.GetAvailableScatteredPrototypesShop(); }

auto& ItemsOf(IContainerWithBackgrounds& tank) { return tank.Backgrounds(); }
auto& ItemsOf(IContainerWithGravels& tank) { return tank.Gravels(); }
auto& ItemsOf(IContainerWithLights& tank) { return tank.Lights(); }
auto& ItemsOf(IContainerWithScattereds& tank) { return tank.Scattereds(); }

// Hands the pointer on even when it is null, since removing a background reports through here as
// well.
void Report(IConnectionToGfxIUI& gfx, IContainerWithBackgrounds& tank, BuyBackgroundEncapsulation::Place place) {
    gfx.ReportBackgroundChangedType(tank.Backgrounds().GetAtPosition(place));
}
// All gravel is looked up at one fixed position. The place of a gravel offer is a layer within it,
// so it goes into the report and not into the lookup.
void Report(IConnectionToGfxIUI& gfx, IContainerWithGravels& tank, EditGravelPrototypeEncapsulation::Place layer) {
    if (Gravel* const gravel = tank.Gravels().GetAtPosition(GravelFamily::ThePosition))
        gfx.ReportGravelChangedType(*gravel, layer);
}
void Report(IConnectionToGfxIUI& gfx, IContainerWithLights& tank, EditLightPrototypeEncapsulation::Place place) {
    if (Light* const light = tank.Lights().GetAtPosition(place)) gfx.ReportLightChangedType(*light);
}
// Does nothing, but has to exist because OnSet calls Report for all four kinds.
void Report(IConnectionToGfxIUI&, IContainerWithScattereds&, EditScatteredEncapsulation::Place) {}

} // namespace

// Backgrounds and lights have one fixed position. Gravel and carpets take theirs from the record.
// The branches not chosen are discarded at compile time, so a record for backgrounds or lights
// needs no Place.
template <class TRecord, class TOffer>
typename TOffer::Place BuyPlacedUI<TRecord, TOffer>::ThePlace() const {
    if constexpr (IsBackground<TOffer>)
        return BackgroundFamily::ThePosition;
    else if constexpr (IsLight<TOffer>)
        return LightFamily::ThePosition;
    else
        return static_cast<typename TOffer::Place>(this->Given().Place);
}

// Makes a new offer object on each call, so its address never equals that of an item already in
// the list.
template <class TRecord, class TOffer>
typename BuyPlacedUI<TRecord, TOffer>::OfferPtr BuyPlacedUI<TRecord, TOffer>::Placed() const {
    auto* const kind = TOffer::Rules::Now(TheTank(), ThePlace());
    return kind ? std::make_shared<TOffer>(kind) : nullptr;
}

template <class TRecord, class TOffer>
void BuyPlacedUI<TRecord, TOffer>::Configure() {
    IUIContext& ui = *this->UIContext();
    GameBase& game = this->Given().Container->Game();
    Commons->Configure(this->WindowType(), this->Closer());
    // MakeMemory is handed over as a function, so the rows are only built when Memory::Of asks for
    // them.
    const auto memory = Memory::Of(ui, this->WindowType(), [this] { return MakeMemory(); });
    // The list begins at what the tank has now, unless the tutorial names a background, which then
    // takes its place.
    OfferPtr sought = Placed();
    if constexpr (IsBackground<TOffer>) // the tutorial may want a certain one
        if (const Identifier wanted = ui.TutorialManager()->WantedKind(TutorialTypes::UnlockBackground);
            !wanted.IsNone())
            sought = std::make_shared<TOffer>(game.Backgrounds().GetTheOnePrototype(wanted));
    if (sought) memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0, true); // no filter may hide it
    List->template ShowCards<PlacedCardUI>();
    list_.Show(ui, *List, {UIFilterTypes},
               {.Memory = memory, .Items = Bind<&BuyPlacedUI::Items>(this), .Card = Bind<&BuyPlacedUI::CardOf>(this)});
    // Comes after Show, because the list has to be set up before an item in it can be brought into
    // view.
    list_.BringIntoView(sought);
    list_.Follow(ItemsOf(TheTank()));
    // The locks on the cards depend on the player's level, so the list follows it where the game
    // uses points.
    if (game.GamePoints().IsUsed()) list_.Follow(game.GamePoints().Level());
}

// Only backgrounds get a filter row, where one of colour, wallpaper and 3D can be chosen or none
// at all. The other kinds have no rows and keep the default order.
template <class TRecord, class TOffer>
std::shared_ptr<ListMemory<TOffer>> BuyPlacedUI<TRecord, TOffer>::MakeMemory() {
    std::vector<ListFilterRow<TOffer>> rows;
    MultiStageSortingTypes order = MultiStageSortingTypes::DefaultA;
    if constexpr (IsBackground<TOffer>) {
        rows = {ListFilterRow<TOffer>{
            DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
            {{SimpleBuyBackgroundEncapsulationFilterColorType::Instance(), nullptr, IconTypesV2::Color},
             {SimpleBuyBackgroundEncapsulationFilterWallpaperType::Instance(), nullptr, IconTypesV2::TwoD},
             {SimpleBuyBackgroundEncapsulationFilter3DType::Instance(), nullptr, IconTypesV2::ThreeD}}}};
        order = MultiStageSortingTypes::LevelA_BackgroundTypeA_DefaultA;
    }
    return std::make_shared<Memory>(*this->UIContext(), rows, order);
}

// Selects the placed kind each time the items are fetched, because a purchase or a removal may
// have changed it.
template <class TRecord, class TOffer>
std::vector<std::shared_ptr<TOffer>> BuyPlacedUI<TRecord, TOffer>::Items() {
    list_.Select(Placed());
    return Wrap<TOffer>(KindsFor(TheTank()));
}

// Name and picture are fixed when the card is made. State is a function instead, so price, lock
// and permission are worked out from the tank as it is when the card asks.
template <class TRecord, class TOffer>
std::shared_ptr<ItemModelBase> BuyPlacedUI<TRecord, TOffer>::CardOf(const OfferPtr& offer) {
    const IUIContext& ui = *this->UIContext();
    const auto game = Hold(&this->Given().Container->Game());
    PlacedCardModel::Settings card{.Item = offer,
                                   .Game = game,
                                   .Name = offer->GetFixedName(ui),
                                   .Picture = offer->GetThumbnailInfo(ui),
                                   .OnUse = Fn(this, [this, offer] { Set(offer); })};
    card.State = Fn(this, [this, offer, game] {
        const SimpleMonetaryValueStructBased price = offer->GetPriceBuyFor(*game);
        // An unlocked kind with a price of zero counts as usable even if CanUse says no. The level
        // lock is tested before the purchase, so a locked kind names the level as its obstacle and
        // not, say, a lack of money.
        PlacedCardModel::Answer state{
            .IsUsable = offer->CanUse(TheTank()) || (!offer->IsLevelLocked() && price.IsZero()),
            .Offer = {.Answer = offer->IsLevelLocked() ? BuyResults::ErrorInsufficientLevel
                                                       : offer->CanBuyForAndSetIn(TheTank(), ThePlace()),
                      .Price = price,
                      .Level = offer->GetGameLevelRequired(*this->UIContext(), false),
                      .OnBuy = Fn(this, [this, offer] { Set(offer); })}};
        // A background counts as placed if it could be removed from this position now.
        if constexpr (IsBackground<TOffer>)
            state.IsPlaced = SellResultExtensions::IsSuccess(offer->CanRemoveIn(TheTank(), ThePlace()));
        return state;
    });
    if constexpr (IsBackground<TOffer>) {
        card.Type = offer->GetIconTypeV2();
        card.IsFilm = true;
        card.VariantCount = offer->GetVariantCountOrNullForNone(ui);
        // After a removal only the graphics are told. The window stays open, unlike after OnSet.
        card.OnRemove = Fn(this, [this, offer] {
            if (!this->IsTopMost()) return;
            offer->RemoveInWithUIIntegration(
                TheTank(), ThePlace(), *this->UIContext(),
                Fn(this, [this] { Report(this->UIContext()->ConnectionToGfx()->UI(), TheTank(), ThePlace()); }));
        });
    }
    if constexpr (IsLight<TOffer>) card.Shine = offer->ColorShineEffectInUI();
    return std::make_shared<PlacedCardModel>(std::move(card));
}

// Serves both buttons of a card, to use and to buy. A tap is ignored while another window is on
// top or this one isn't fully shown, so one tap can't start a second purchase behind a dialog.
template <class TRecord, class TOffer>
void BuyPlacedUI<TRecord, TOffer>::Set(const OfferPtr& offer) {
    if (!this->IsTopMost() || !this->IsFullyShown()) return;
    const IUIContext& ui = *this->UIContext();
    const Action<> onSet = Bind<&BuyPlacedUI::OnSet>(this);
    const bool isUsable = offer->CanUse(TheTank()) || offer->GetPriceBuyFor(TheTank().Game()).IsZero();
    // Wrapped in WhileOpen because it may be handed on instead of being run at once, and it uses
    // the window. Whether to place or to buy was decided before and is captured by value.
    const Action<> set = this->WhileOpen([this, offer, &ui, onSet, isUsable] {
        if (isUsable)
            offer->SetInWithUIIntegration(TheTank(), ThePlace(), ui, onSet);
        else
            offer->BuyForAndSetInWithUIIntegration(TheTank(), ThePlace(), ui, onSet);
    });
    // The return matters: `set` is handed over here and must not also run below.
    if constexpr (IsBackground<TOffer>) // don't sell a picture frame to a player without pictures
        if (offer->Type() == ILogicBackgroundPrototypeTypes::ExternalTexture)
            return ui.UIManager()->RunIfThereArePictures(set);
    set();
}

// Called once the offer has been set in the tank. Closing comes last, since the steps before it
// still need the tank from the record.
template <class TRecord, class TOffer>
void BuyPlacedUI<TRecord, TOffer>::OnSet() {
    const IUIContext& ui = *this->UIContext();
    Report(ui.ConnectionToGfx()->UI(), TheTank(), ThePlace());
    // Reads the background from the tank again, because the offer only knows the kind and not the
    // piece that was just placed.
    if constexpr (IsBackground<TOffer>) // lets the player choose a picture of his own, if the background shows one
        if (Background* const now = TheTank().Backgrounds().GetAtPosition(ThePlace()))
            EditBackgroundEncapsulation(Hold(now), &TheTank()).SelectExternalTextureWithUIIntegration(ui);
    this->Close();
}

// The member functions are defined in this source file, so each pair of record and offer needs an
// instantiation here. Without it, a new shop would compile but not link.
template class BuyPlacedUI<BuyBackgroundWindow, BuyBackgroundEncapsulation>;
template class BuyPlacedUI<BuyGravelWindow, EditGravelPrototypeEncapsulation>;
template class BuyPlacedUI<BuyLightWindow, EditLightPrototypeEncapsulation>;
template class BuyPlacedUI<BuyScatteredWindow, EditScatteredEncapsulation>;

} // namespace kt7
