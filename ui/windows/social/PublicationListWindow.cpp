/*
 * Lists the player's aquariums as cards from which each can be published or looked at in detail.
 * The window wraps the game's aquariums in encapsulations, the list turns these into card models
 * through callbacks, and a card component draws the model it is given. The model also holds the
 * time of its next refresh, so the callback of a publication can ask for an early redraw without
 * knowing the component. Cards look at the publication again and again, because its remaining time
 * changes without any call to them.
 */
#include "ui/windows/social/PublicationListWindow.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/Waters.h"
#include "ui/windows/social/PublicationWindow.h"

namespace kt7 {

PublicationCardModel::PublicationCardModel(Item tank, Operation details, Operation publish)
    : ItemModelBase(std::move(details)), Tank(std::move(tank)), Publish(std::move(publish)) {}
PublicationCardModel::~PublicationCardModel() = default;

std::shared_ptr<I2DThumbnailInfo> PublicationCardModel::Picture(const IUIContext& ui) {
    return Tank->GetThumbnailInfo(ui);
}
// The operations play no part here, only the encapsulated aquariums are compared. A null pointer
// or a model of another class makes the cast yield null, so the result is then false.
bool PublicationCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PublicationCardModel*>(other);
    return same && Tank->ConsiderSameUnderlyingModel(same->Tank.get());
}
// Tank is all that ConsiderSameUnderlyingModel reads, so both operations stay null. Such a copy
// must not reach ShowModel, which calls both of them.
ScrollModelBase::Ptr PublicationCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<PublicationCardModel>(Tank, nullptr, nullptr);
}

PublicationCardUI::~PublicationCardUI() = default;

void PublicationCardUI::Describe(platform::Fields<PublicationCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("TextCode", &PublicationCardUI::TextCode);
    fields("ButtonPublish", &PublicationCardUI::ButtonPublish);
    fields("ButtonDetails", &PublicationCardUI::ButtonDetails);
}

void PublicationCardUI::ShowModel(PublicationCardModel& model) {
    const IUIContext& ui = *UIContext();
    // Shares ownership of the model, so that OnFrame can go on using it. This has to come before
    // ShowState, which dereferences model_ without a check.
    model_ = std::dynamic_pointer_cast<PublicationCardModel>(Hold(&model));
    TextName->Reconfigure(AsDirectString(model.Tank->GivenName()));
    ButtonPublish->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::None, ui.LidManager()->AquariumPublish(),
                                                            model.Publish->AsButtonEncapsulationV2Callbacks(ui)));
    ButtonDetails->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, model.Info->AsButtonEncapsulationV2Callbacks(ui)));
    ShowState();
}

void PublicationCardUI::OnFrame() {
    // Until ShowModel has run there is no model, and this check keeps ShowState from dereferencing
    // null.
    if (model_ && DateTimeReplacement::SecondsSinceStartup() >= model_->NextLook) ShowState();
}

void PublicationCardUI::ShowState() {
    // With the interval of 1, a card drawn at 12.5 seconds is due again at 13.5. A NextLook of 0
    // makes it due at the next frame.
    model_->NextLook = DateTimeReplacement::SecondsSinceStartup() + SecondsBetweenLooksAtPublications;
    const IUIContext& ui = *UIContext();
    EditAquariumEncapsulation& tank = *model_->Tank;
    const bool isPublished = tank.IsPublished();
    Dim(!isPublished);
    ButtonPublish->SetGradient(ColourOfPublish(isPublished));
    TextCode->Reconfigure(AsDirectString(isPublished ? tank.ServerAssignedPublicationIdUserFacing() : ""));
    TextDetails->Reconfigure(isPublished ? tank.GetUnpublishedInText(ui) : ui.LidManager()->GetUnpublished());
}

ModalWindowPublishAquariumsUI::~ModalWindowPublishAquariumsUI() = default;

void ModalWindowPublishAquariumsUI::Describe(platform::Fields<ModalWindowPublishAquariumsUI>& fields) {
    using View = ModalWindowPublishAquariumsUI;
    fields("Commons", &View::Commons);
    fields("List", &View::List);
    fields("UIFilterWater", &View::UIFilterWater);
}

void ModalWindowPublishAquariumsUI::Configure() {
    using Memory = ListMemory<Item>;
    using View = ModalWindowPublishAquariumsUI;
    IUIContext& ui = *UIContext();
    hasBackend_ = ui.UIManager()->HasBackend();
    Commons->Configure(WindowType(), Closer());
    const auto memory = Memory::Of(ui, WindowType(), [&ui] {
        const auto sign = [](IndividualWaterTypes water) {
            return IndividualWaterTypesExtensions::GetIconTypeV2(water);
        };
        // One row with three choices, of which at most one can be on. If none is on, aquariums of
        // all waters are listed.
        const std::vector<ListFilterRow<Item>> rows{
            {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
             {{SimpleAquariumOrNurseryEncapsulationFilterFreshwater::Instance(), nullptr,
               sign(IndividualWaterTypes::Fresh)},
              {SimpleAquariumOrNurseryEncapsulationFilterSaltwater::Instance(), nullptr,
               sign(IndividualWaterTypes::Salt)},
              {SimpleAquariumOrNurseryEncapsulationFilterJelly::Instance(), nullptr,
               sign(IndividualWaterTypes::Jelly)}}}};
        return std::make_shared<Memory>(ui, rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
    });
    // An empty bitmask switches the water filter off, which could otherwise hide the very aquarium
    // that is selected below.
    if (Given().InitialSelection) memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(WaterRow, 0, true);
    List->ShowCards<PublicationCardUI>();
    list_.Show(ui, *List, {UIFilterWater},
               {.Memory = memory,
                .Items = Bind<&View::Items>(this),
                .Card = Bind<&View::CardOf>(this),
                .NothingHere = Bind<&View::NothingHere>(this),
                .OnMade = Bind<&View::ShowWaters>(this)});
    list_.Follow(Given().Game->Aquariums().Items());
    if (!Given().InitialSelection) return;
    // A new encapsulation of the aquarium, not one of the objects that Items makes for the list.
    const ItemPtr initial = std::make_shared<EditAquariumEncapsulation>(Given().InitialSelection);
    list_.Select(initial);
    list_.BringIntoView(initial);
}

void ModalWindowPublishAquariumsUI::OnClosing() { list_.Remember(); }

ModalWindowPublishAquariumsUI::Text ModalWindowPublishAquariumsUI::NothingHere(bool isFiltered) {
    // The missing server is checked first, as Items is empty then whatever the player owns. For a
    // filtered list the result is null, so the text about adding a first aquarium appears only if
    // there is really none.
    if (!hasBackend_) return Texts().ErrorNoBackend();
    return isFiltered ? nullptr : Texts().GetLocalizedString("tutorial.addfirstaquarium.text1");
}

void ModalWindowPublishAquariumsUI::ShowWaters() {
    // A chosen water keeps the filter visible even if all aquariums have the same one. Otherwise
    // the player would have no means here to switch it off.
    UIFilterWater->Owner().SetActive(HaveDifferentWaters(list_.Items()) || list_.IsChosen(WaterRow));
}

std::vector<ModalWindowPublishAquariumsUI::ItemPtr> ModalWindowPublishAquariumsUI::Items() {
    std::vector<ItemPtr> items;
    // Without a server nothing can be published, so the list stays empty and NothingHere explains
    // why.
    if (!UIContext()->UIManager()->HasBackend()) return items;
    for (const auto& tank : Given().Game->Aquariums().TheItems())
        items.push_back(std::make_shared<EditAquariumEncapsulation>(tank));
    return items;
}

std::shared_ptr<ItemModelBase> ModalWindowPublishAquariumsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    // Items makes nothing but EditAquariumEncapsulation objects, so the cast succeeds for what it
    // returns.
    const auto tank = std::dynamic_pointer_cast<EditAquariumEncapsulation>(item);
    // Makes an operation that is always permitted and whose action is wrapped by WhileOpen.
    const auto way = [this](auto run) {
        return std::make_shared<OperationWithMethodAndPermission<>>(WhileOpen(run), Fn([] { return true; }));
    };
    // The publish action needs the card, but has to be made before it. So it gets a shared box
    // that is filled once the card exists. The pointer in it is weak, since the card owns the
    // action and a strong one would form a cycle that keeps both alive for good.
    const auto answered = std::make_shared<std::weak_ptr<PublicationCardModel>>();
    const auto card = std::make_shared<PublicationCardModel>(
        tank, way([tank, &ui] { tank->ShowPublicationDetails(ui); }), way([tank, answered, &ui] {
            // The answer may come after the card has gone; lock then yields null and nothing
            // happens. Otherwise the card is refreshed at its next frame.
            tank->PublishWithUIIntegration(ui, Fn([answered](const auto&) {
                                               if (const auto shown = answered->lock()) shown->NextLook = 0;
                                           }));
        }));
    *answered = card;
    return card;
}

} // namespace kt7
