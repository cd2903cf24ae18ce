/*
 * Shows two dependent lists: the tanks with a supported kind of water, and the creatures of the
 * selected tank. Configure restores the places of the last visit, selects a tank, shows the tanks
 * and then calls ShowCreatures. A click on a tank selects it and calls ShowCreatures again, which
 * always reads the tank from tanks_, so a tank must be selected first. Choosing a creature hands
 * it to OnSelect together with its tank. OnClosing stores the places of both lists for the next
 * window of this type.
 */
#include "ui/windows/looks/ModalWindowSelectCreaturesFromAllAquariumsListUI.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GamePermissions.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"
#include "ui/windows/kinds/SizeFilters.h"

namespace kt7 {

using View = ModalWindowSelectCreaturesFromAllAquariumsListUI;
using Method = OperationWithMethodAndPermission<>;

TankChoiceModel::~TankChoiceModel() = default;
TankChoiceUI::~TankChoiceUI() = default;

// The card has no fields of its own; TextName, which ShowModel fills, is inherited.
void TankChoiceUI::Describe(platform::Fields<TankChoiceUI>& fields) { fields.Base<ItemCardUI>(); }
void TankChoiceUI::ShowModel(TankChoiceModel& model) { TextName->Reconfigure(AsDirectString(model.Item->GivenName())); }

View::~ModalWindowSelectCreaturesFromAllAquariumsListUI() = default;

void View::Describe(platform::Fields<ModalWindowSelectCreaturesFromAllAquariumsListUI>& fields) {
    fields("Commons", &View::Commons);
    fields("Tanks", &View::Tanks);
    fields("Creatures", &View::Creatures);
    fields("UIFilterWater", &View::UIFilterWater);
    fields("UIFilterSizeClass", &View::UIFilterSizeClass);
}

void View::Configure() {
    Commons->Configure(WindowType(), Closer());
    Tanks->ShowCards<TankChoiceUI>();
    Creatures->ShowCards<CreaturePrototypePickCardUI>();
    // The places of an earlier window are taken only while this one has none, so a repeated
    // Configure does not overwrite its own.
    if (const auto last = UIContext()->SessionManager()->WindowData().Get<LastPlaces>(WindowType());
        last && !places_.Tanks)
        places_ = *last;
    // Has to happen before ShowCreatures, which needs a selected tank. A tank that the player has
    // already selected is kept.
    if (!tanks_.Selected()) tanks_.Select(std::make_shared<Tank>(Given().InitialAquarium));
    tanks_.Show(
        *UIContext(), *Tanks, {UIFilterWater},
        {.Memory = WaterFilters(), .Items = Bind<&View::AllTanks>(this), .Card = Bind<&View::CardOfTank>(this)});
    tanks_.BringIntoView(tanks_.Selected());
    ShowCreatures();
}

void View::OnClosing() {
    // places_ shares its ListMemory objects with the two lists. Both lists therefore remember
    // their state first, and then places_ is stored for the session.
    tanks_.Remember();
    creatures_.Remember();
    UIContext()->SessionManager()->WindowData().Remember(WindowType(), std::make_shared<LastPlaces>(places_));
}

// Makes new wrappers at each call, so two calls give different pointers for the same aquarium.
std::vector<View::TankPtr> View::AllTanks() const {
    std::vector<TankPtr> tanks;
    for (const auto& aquarium : Given().Aquariums)
        if (MultipleWaterTypesExtensions::Contains(Given().Supported, aquarium->CurrentWaterType()))
            tanks.push_back(std::make_shared<Tank>(aquarium));
    return tanks;
}

// Returns a ListMemory with a filter for each water that the tanks have, or without filters if there is only one water.
std::shared_ptr<ListMemory<EditAquariumEncapsulation>> View::WaterFilters() {
    ListFilterRow<Tank> row{DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter, {}};
    const auto add = [&](IndividualWaterTypes water, const IFilter<Tank>::Ptr& filter) {
        // A water that no supported tank has gets no filter, as choosing it would leave the list
        // empty.
        if (FilterGetCount(AllTanks(), filter.get()) > 0)
            row.Filters.push_back({filter, nullptr, IndividualWaterTypesExtensions::GetIconTypeV2(water)});
    };
    add(IndividualWaterTypes::Fresh, SimpleAquariumEncapsulationFilterFreshwater::Instance());
    add(IndividualWaterTypes::Salt, SimpleAquariumEncapsulationFilterSaltwater::Instance());
    add(IndividualWaterTypes::Jelly, SimpleAquariumEncapsulationFilterJelly::Instance());
    std::vector<ListFilterRow<Tank>> rows;
    // With freshwater and saltwater tanks the row has two filters and is shown. With saltwater
    // tanks alone it has one, which would change nothing, so it is left out.
    if (row.Filters.size() > 1) rows.push_back(row);
    const auto memory =
        std::make_shared<ListMemory<Tank>>(*UIContext(), rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
    // The old memory has to be read before the next line replaces it.
    if (places_.Tanks) memory->TakePlacesOf(*places_.Tanks);
    return places_.Tanks = memory;
}

std::shared_ptr<ItemModelBase> View::CardOfTank(const TankPtr& tank) {
    return std::make_shared<TankChoiceModel>(tank, std::make_shared<Method>(Fn(this, [this, tank] {
                                                 tanks_.Select(tank);
                                                 ShowCreatures();
                                             })));
}

void View::ShowCreatures() {
    // Runs for every tank that is clicked, so the initial creature is selected again when the
    // player comes back to its tank.
    creatures_.Select(Given().InitialCreature ? std::make_shared<Animal>(Given().InitialCreature) : nullptr);
    const auto memory =
        std::make_shared<ListMemory<Animal>>(*UIContext(), std::vector{SizeFilters<Animal>()},
                                             MultiStageSortingTypes::CreatureSizeClassA_LevelA_CreatureKindA_DefaultA);
    // The new memory takes over the places of the previous one, be it from the last tank or from
    // an earlier window.
    if (places_.Creatures) memory->TakePlacesOf(*places_.Creatures);
    places_.Creatures = memory;
    creatures_.Show(*UIContext(), *Creatures, {UIFilterSizeClass},
                    {.Memory = memory,
                     .Items = Bind<&View::CreaturesOfTank>(this),
                     .Card = Bind<&View::CardOfCreature>(this),
                     .NothingHere = Fn(this, [this](const bool& isFiltered) {
                         // The text says that the tank has no creatures, which would be wrong if
                         // they are merely filtered out.
                         return isFiltered ? nullptr : Texts().NoCreaturesInOneOfSeveralAquariums();
                     })});
    creatures_.BringIntoView(creatures_.Selected());
}

// Lists unsuitable creatures too; CardOfCreature decides which of them can be chosen.
std::vector<View::AnimalPtr> View::CreaturesOfTank() const {
    std::vector<AnimalPtr> creatures;
    for (const auto& creature : tanks_.Selected()->ToAquarium()->Creatures().TheItems())
        creatures.push_back(std::make_shared<Animal>(creature, ModalWindowCreatureInfoUseCases::BasicOnly));
    return creatures;
}

// An unsuitable creature can only be looked at, not chosen.
std::shared_ptr<ItemModelBase> View::CardOfCreature(const AnimalPtr& creature) {
    // Keeps the tank for the callbacks of this card, which must not depend on what is selected
    // when they run.
    const std::shared_ptr<Aquarium> home = Hold(tanks_.Selected()->ToAquarium());
    const auto& available = Given().Available;
    // Without a filter from the caller, every creature suits.
    const bool suits = !available || FilterResultExtensions::IsIn(available->Filter(*creature));
    const auto info =
        std::make_shared<Method>(Fn(this, [this, home, creature] { creature->OpenInfoUI(*home, {}, *UIContext()); }));
    const auto pick = std::make_shared<Method>(Closer(Fn([home, creature, select = Given().OnSelect] {
                                                   // Without OnSelect the answer is true; otherwise
                                                   // OnSelect decides what is passed on to Closer.
                                                   return !select || select(*home, *creature->ToCreature());
                                               })),
                                               Fn([suits] { return suits; }));
    return std::make_shared<CreaturePrototypePickCardModel>(creature, info, pick);
}

} // namespace kt7
