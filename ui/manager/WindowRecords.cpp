/*
 * Turns window records into plain content: titles, lines, buttons, entries and handlers. Many
 * records just pass their members to helpers such as PlainGame, PlainLab, PlainLists or
 * PlainItems; the others build their content here. Handlers run after Plain has returned, so they
 * hold copies of shared pointers and keep changing state in shared flags or page numbers. The UI
 * context is captured by reference and has to outlive the windows. Handlers wrapped in Stay leave
 * the window open, those in Leave close it, and IsOver lets a window end by itself.
 */
#include "ui/manager/WindowRecords.h"

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IBlockedOperation.h"
#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "core/helpers/RoundingHelper.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/storages/Storage.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"
#include "ui/manager/PlainItems.h"
#include "ui/manager/PlainLab.h"
#include "ui/manager/PlainParts.h"

#include <fmt/core.h>

namespace kt7 {

using namespace PlainParts;

namespace {

// Pays once an advert was watched, and closes the window.
void AddAdvert(PlainContent& content, const Text& label, IAdManagerRewardedAdTypes type, const Action<>& pay,
               const IUIContext& ui) {
    // Starts as false and has two tasks: it stops a second payment, and through IsOver it ends the
    // window.
    const auto isPaid = std::make_shared<bool>();
    const Action<> onWatched = Fn([isPaid, pay] {
        // The flag is set before pay runs. If the reward is reported again, even during the
        // payment, the exchange returns true and nothing more is paid.
        if (!std::exchange(*isPaid, true)) pay();
    });
    IAdManager* const adverts = ui.AdManager();
    content.Buttons.push_back({.Label = label,
                               .OnClick = Stay([&ui, type, onWatched] {
                                   // The operation is made at the click and is null if no game is
                                   // loaded by then.
                                   const auto blocked = ui.UIManager()->GetNewBlockedOperation(onWatched);
                                   if (blocked) blocked->RequireRewardedAd(ui, type);
                               }),
                               .Value = Price::WatchAd(),
                               .IsEnabled = adverts && adverts->RewardedAdMightBeAvailable(type)});
    // This replaces any IsOver that the content already has, so a window that uses this function
    // can't have a condition of its own.
    content.IsOver = Fn([isPaid] { return *isPaid; });
}

} // namespace

// The whole game

PlainContent PauseWindow::Plain(const IUIContext& ui) const { return PlainGame::Pause(Mission, OnExit, ui); }
PlainContent SettingsWindow::Plain(const IUIContext& ui) const { return PlainGame::Settings(*Game, Tab, ui); }
PlainContent SocialWindow::Plain(const IUIContext& ui) const { return PlainGame::Neighbors(*Game, Code, ui); }
PlainContent ShopWindow::Plain(const IUIContext& ui) const { return PlainGame::Shop(*Game, ToScrollTo, ui); }

PlainContent ShopSimpleWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = texts.SimpleShopWindowHeader(), .Message = Message};
    // All packs share this flag, so buying any one of them ends the window.
    const auto isBought = std::make_shared<bool>();
    const Action<> onBought = Fn([isBought] { *isBought = true; });
    for (const auto& pack : Packs)
        content.Offers.push_back({pack, Stay([&ui, pack, onBought] { pack->BuyWithUIIntegration(ui, onBought); })});
    // Reads the first pack without a test, so Packs must not be empty. The full shop then scrolls
    // to this pack.
    content.Buttons = {{texts.MoreIAPOffers(), Leave([&ui, first = Packs.front()] {
                            ui.UIManager()->ShowShopByClosingAllAboveOrCreatingNew(first);
                        }),
                        IconTypesV2::Next}};
    content.IsOver = Fn([isBought] { return *isBought; });
    return content;
}

// Progress

PlainContent MissionsWindow::Plain(const IUIContext& ui) const { return PlainGame::Missions(*Game->AsReal(), Tab, ui); }
PlainContent SkillsWindow::Plain(const IUIContext& ui) const {
    // AsReal is used without a test here and in the missions window, so both need a game that is a
    // career.
    return PlainGame::Skills(*Game->AsReal(), Highlighted, ui);
}
PlainContent MissionStartWindow::Plain(const IUIContext& ui) const {
    return PlainMissions::Start(Mission, IsRunning, ui);
}
PlainContent MissionEndWindow::Plain(const IUIContext& ui) const { return PlainMissions::End(Run, ui); }

PlainContent CaughtWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    const auto creature = std::make_shared<EditCreatureEncapsulation>(Caught.Creature);
    PlainContent content{.Message = Lines({creature->GetFixedName(ui),
                                           texts.GetDeliveryTime(creature->GetPostalDeliveryTimeInSeconds(true))}),
                         .Picture = creature->GetThumbnailInfo(ui)};
    // Missions hear of the catch through this handler, which is passed along with the move, and
    // not when the window opens. Games without a career or without missions have nothing to tell.
    const Action<> onMoved = Fn([game = Game, caught = Caught.Creature] {
        GameReal* const career = game->AsReal();
        if (career && career->Missions()) career->Missions()->OnCreatureCaughtAndMovedToStorage(*caught);
    });
    content.Buttons = {{texts.Send(), Fn([&ui, creature, habitat = Caught.Habitat, onMoved] {
                            // The result of the move is the result of the button, so the move
                            // decides whether the window is done.
                            return creature->MoveToStorageWithUIIntegration(*habitat, ui, onMoved);
                        }),
                        IconTypesV2::Storage}};
    return content;
}

// Afterwards the player sees what the level has opened.
PlainContent LevelUpWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    // Used by the button and by OnCloseOnly, so the milestones follow whichever way the player
    // leaves. Whether the game is still active is tested at that moment, not when the window is
    // built.
    const Action<> goOn = Fn([&ui, game = Game] {
        if (game->AsReal() && game->Activated()) ui.UIManager()->ShowMilestones(*game->AsReal(), false);
    });
    PlainContent content{.Title = texts.LevelUp(), .OnCloseOnly = goOn};
    content.Lines = {{IconTypesV2::LevelColored, texts.GetLevel(Level, true)}};
    // A level needn't pay in every currency; prices without a real amount get no line.
    for (const Price& reward : Game->AsReal()->GetRewardsLevelUp(Level))
        if (reward.IsRealAmount()) content.Lines.push_back(LineOf(reward, ui));
    content.Buttons = {{texts.Okay(), Leave([goOn] { goOn(); }), IconTypesV2::Confirm}};
    return content;
}

PlainContent OfflineEarningsWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Message = texts.GetOfflineEarningsTimeInfo(Seconds)};
    // Coins and points are tested separately, so someone who earned only points sees one line.
    for (const Price& earned : {Price(Currencies::Coin, Coins), Price(Currencies::GamePoint, GamePoints)})
        if (earned.IsRealAmount()) content.Lines.push_back(LineOf(earned, ui));
    content.Buttons = {{texts.Okay(), {}, IconTypesV2::Confirm}};

    // One more hour at the same rate. Whoever was away for longer than tanks earn has earned in that time alone.
    const double most = Game->AsReal()->Skills().InvestorSilentTimeBoost().GetTotalSeconds(false);
    // Say tanks earn for at most 8 hours, 28800 seconds. An absence of 28600 seconds is above 99
    // percent of that, 28512, and counts as 8 hours, as does a whole day; 4000 coins then mean 500
    // an hour. After 7200 seconds it is 2 hours, and the same 4000 coins mean 2000. Dividing by
    // the whole day instead would make the hourly rate too small.
    const double hours = (Seconds >= most * 0.99f ? most : Seconds) / 3600;
    const auto perHour = [&](Currencies currency, int32_t earned) {
        // Divides by the hours, so Seconds must be above zero. The result is a whole number: 1000
        // coins in 3 hours give 333.
        return Price(currency, RoundingHelper::RoundToInt(earned / hours, RoundingOptions::RoundArithmetic));
    };
    const Price coins = perHour(Currencies::Coin, Coins), points = perHour(Currencies::GamePoint, GamePoints);
    // The amounts are fixed when the content is built and copied into the handler, so the payment
    // equals what was worked out here.
    const Action<> pay = Fn([game = Game, coins, points] {
        static_cast<void>(game->Payout(coins, true, false));
        static_cast<void>(game->Payout(points, true, false));
    });
    AddAdvert(content, texts.GetOfflineEarningsAdTimeInfo(), IAdManagerRewardedAdTypes::OfflineEarningAdditionalHour,
              pay, ui);
    return content;
}

// Paid when it closes, whatever the way. An advert pays as much again.
PlainContent DailyRewardWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Lines = {LineOf(Reward, ui)}};
    // The button has no handler on purpose of paying: OnClosed does that, and a payment here would
    // come on top of it.
    content.Buttons = {{ui.LidManager()->ClaimYourReward()}};
    const Action<> pay =
        Fn([game = Game, more = AdditionalReward] { static_cast<void>(game->Payout(more, true, false)); });
    // With a reward of 100 and an additional one of 100, a watched advert pays the additional 100
    // first. The shared flag then ends the window, and OnClosed pays the normal 100, which makes
    // 200.
    AddAdvert(content, ui.LidManager()->DoubleIt(), IAdManagerRewardedAdTypes::AdditionalDailyReward, pay, ui);
    content.OnClosed = Fn([game = Game, reward = Reward] { static_cast<void>(game->Payout(reward, true, false)); });
    return content;
}

// Where creatures are changed

PlainContent BreedLabWindow::Plain(const IUIContext& ui) const { return PlainLab::Breeding(*Game, Cross, ui); }
PlainContent RecolorWindow::Plain(const IUIContext& ui) const { return PlainLab::Recolor(*Game, State, ui); }
PlainContent PersonalizeWindow::Plain(const IUIContext& ui) const { return PlainLab::Stickers(*Game, State, ui); }
PlainContent SelectStickerWindow::Plain(const IUIContext& ui) const {
    return PlainLab::StickersToChoose(*Game, Exclusion, OnSelect, ui);
}
PlainContent StickerPackWindow::Plain(const IUIContext& ui) const { return PlainLab::StickersOf(*Pack, ui); }
PlainContent SelectColorWindow::Plain(const IUIContext& ui) const {
    return PlainLab::AnyColor(Color, Option, OnSelect, ui);
}
PlainContent SelectColorFromSetWindow::Plain(const IUIContext& ui) const {
    return PlainLab::ColorOf(Available, Initial, Disabled, OnSelect, ui);
}

// Places

PlainContent AquariumListWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Aquariums(*Game, Nurseries, ui);
}
PlainContent HabitatListWindow::Plain(const IUIContext& ui) const {
    // Without a given type, the type of the selected habitat is used, so the list shows the group
    // to which the selection belongs. With neither, the type stays empty.
    auto type = AbstractedType;
    if (!type && InitialSelection)
        type = HabitatTypeExtensions::GetAbstractedType(InitialSelection->HabitatPrototype()->HabitatType());
    PlainContent content = PlainLists::Habitats(*Game, type, ui);
    // StartAt is compared by address with the entries of the list, so both sides have to point to
    // the same base class. The cast matters because the address of a derived object can differ
    // from that of its base. Without a selection it is null.
    content.StartAt = static_cast<const ContainerBase*>(InitialSelection.get());
    return content;
}
PlainContent AddAquariumWindow::Plain(const IUIContext& ui) const {
    return PlainLists::NewAquariums(*Game, OnBought, ui);
}
PlainContent AddNurseryWindow::Plain(const IUIContext& ui) const {
    return PlainLists::NewNurseries(*Game, WaterType, OnBought, ui);
}
PlainContent AddDeepHabitatWindow::Plain(const IUIContext& ui) const {
    return PlainLists::NewDeepHabitats(*Game, OnBought, ui);
}
PlainContent SelectContainerWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Containers(*Game, Choice, ui);
}

PlainContent PublishWindow::Plain(const IUIContext& ui) const {
    PlainContent content = PlainLists::ToPublish(*Game, ui);
    // Cast to the base class for the same reason as in the list of habitats.
    content.StartAt = static_cast<const ContainerBase*>(InitialSelection.get());
    return content;
}
PlainContent PublicationWindow::Plain(const IUIContext& ui) const { return PlainItems::OfPublication(Aquarium, ui); }

// One thing

template <class T>
Pages<T>::Pages(const std::shared_ptr<T>& current, std::vector<std::shared_ptr<T>> all)
    : All(std::move(all)), Now(std::make_shared<size_t>(0)) {
    // The current thing must be among the pages. If the list lacks it, or is empty, it is put in
    // front, so Now always has a valid index. The iterator is taken anew from insert, since
    // inserting makes the old ones invalid.
    auto found = std::ranges::find(All, current);
    if (found == All.end()) found = All.insert(All.begin(), current);
    *Now = static_cast<size_t>(found - All.begin());
}

// Adds the two ways to turn pages. The handlers hold the shared page number and the count, not the
// record, so they keep working when the record is gone, and copies of the record see the same
// page.
template <class T>
void Pages<T>::AddTo(PlainContent& content) const {
    // A single thing needs no arrows.
    if (All.size() < 2) return;
    const auto turn = [now = Now, count = All.size()](size_t by) {
        // Going back is a step of count - 1, which avoids going below zero with an unsigned
        // number. With three pages, back from page 0 gives (0 + 2) % 3 = 2, and from page 2 it
        // gives 4 % 3 = 1.
        return Stay([now, count, by] { *now = (*now + by) % count; });
    };
    content.OnPrevious = turn(All.size() - 1);
    content.OnNext = turn(1);
}

// The members of the template are defined in this source file, so each type used elsewhere needs
// such a line. A new kind of page without one fails to link.
template struct Pages<EditCreatureEncapsulation>;
template struct Pages<EditDecorationEncapsulation>;
template struct Pages<StorageItemEncapsulation>;

// The use case goes first and the container is only asked when neither special case applies. Kinds
// that are neither habitat nor nursery are treated as aquariums.
ModalWindowTypes CreatureInfoWindow::Type() const {
    using Containers = ILogicContainerPrototypeContainerTypes;
    if (UseCase == ModalWindowCreatureInfoUseCases::BasicOnly) return ModalWindowTypes::CreatureInfoBasicOnly;
    if (UseCase == ModalWindowCreatureInfoUseCases::Storage) return ModalWindowTypes::CreatureInfoStorage;
    switch (Container->ContainerType()) {
    case Containers::Habitat: return ModalWindowTypes::CreatureInfoHabitat;
    case Containers::Nursery: return ModalWindowTypes::CreatureInfoNursery;
    default: return ModalWindowTypes::CreatureInfoAquarium;
    }
}
PlainContent CreatureInfoWindow::Plain(const IUIContext& ui) const {
    // The record keeps the general base class, so the interface for creatures has to be asked for
    // at run time. A container without it gives empty content.
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(Container.get());
    if (!tank) return {};
    // Current reads the shared page number, so building the content again after a turn describes
    // the next creature. The arrows are added afterwards because this call creates the whole
    // content.
    PlainContent content =
        PlainItems::OfCreature(*tank, Creatures.Current(), UseCase == ModalWindowCreatureInfoUseCases::BasicOnly, ui);
    Creatures.AddTo(content);
    return content;
}
PlainContent DecorationInfoWindow::Plain(const IUIContext& ui) const {
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(Container.get());
    if (!tank) return {};
    // Works like the window for creatures: first the content of the current page, then the arrows.
    PlainContent content = PlainItems::OfDecoration(*tank, Decorations.Current(), ui);
    Decorations.AddTo(content);
    return content;
}
PlainContent StorageItemInfoWindow::Plain(const IUIContext& ui) const {
    PlainContent content = PlainItems::OfStored(Storage, Items.Current(), ui);
    Items.AddTo(content);
    return content;
}

// Kinds

PlainContent CreatureKindWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    CreaturePrototypeEncapsulation kind(Creature);
    PlainContent content = PlainItems::OfKind(kind, ui);
    // Parents are asked for only if the kind was crossed; the line then joins both names with a
    // plus sign.
    if (Creature->BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed) {
        const CrossedCreaturePrototypeEncapsulation crossed(Creature);
        content.Lines.push_back(
            {IconTypesV2::XBreed, AsDirectString(crossed.Parent1().GetFixedName(ui)->Value() + " + " +
                                                 crossed.Parent2().GetFixedName(ui)->Value())});
    }
    // The reward is shown for any mission that is given, but it can only be claimed in the window
    // for a kind that was just bred.
    if (Mission) {
        const Price reward = MissionCollectionItemEncapsulation(*Mission).GetReward();
        content.Lines.push_back({IconTypesV2::Gem, AsDirectString(reward.GetText(ui, true, true))});
        if (Kind == ModalWindowTypes::CreaturePrototypeInfoCollectionJustBred) {
            // Serves both the button and closing without it, so the reward is claimed either way.
            // The game is captured although the body doesn't use it: the copy keeps it alive for
            // as long as the handler exists.
            const auto claim = [game = Game, mission = Mission] { static_cast<void>(mission->ClaimReward()); };
            content.Buttons = {{texts.ClaimYourReward(), Leave(claim)}};
            content.OnCloseOnly = Fn(claim);
        }
    }
    if (Kind == ModalWindowTypes::CreaturePrototypeInfoBreedLab) {
        const auto facade = std::make_shared<BreedLibraryCreaturePrototypeEncapsulation>(Creature);
        // The library is a reference into the game. For this reason the handlers below capture the
        // game next to it, as the reference would dangle without its owner.
        BreedLibrary& library = Game->BreedLibrary();
        // The button is there only if removal is allowed at the time the content is built.
        if (RemoveResultExtensions::IsSuccess(facade->CanRemoveFrom(library)))
            content.Buttons.push_back({texts.Remove(), Stay([facade, game = Game, &library, &ui] {
                                           facade->RemoveFromWithUIIntegration(library, {}, ui);
                                       }),
                                       IconTypesV2::Delete});
        // The window ends when the kind disappears from the library, for example through the
        // button above. The state at the start is kept in was, since a kind that had never been in
        // the library would otherwise end the window at once.
        content.IsOver =
            Fn([game = Game, &library, creature = Creature, was = library.TheItems().Contains(Creature.get())] {
                return was && !library.TheItems().Contains(creature.get());
            });
    }
    return content;
}

PlainContent DecorationKindWindow::Plain(const IUIContext& ui) const {
    DecorationPrototypeEncapsulation kind(*Kind);
    PlainContent content = PlainItems::OfKind(kind, ui);
    // If a particular decoration is given, its own picture replaces the one of its kind.
    if (Decoration) content.Picture = Decoration->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    return content;
}

// Choices

PlainContent SelectCreatureKindWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List, .StartAt = Initial.get()};
    std::vector<std::shared_ptr<CreaturePrototypeEncapsulation>> facades;
    for (const auto& kind : Kinds)
        if (kind != Exclusion) facades.push_back(std::make_shared<CreaturePrototypeEncapsulation>(kind));
    // Sorted before the cards are made, because the entries keep this order.
    SortForShop(facades);
    for (const auto& facade : facades) {
        // The address of the kind is the key of the card, and StartAt holds the address of the
        // initial kind, so the two can be matched.
        Entry card = CardOf(facade, &facade->Kind(), ui);
        card.Details = Lines({facade->GetMaxSize(ui), facade->GetSupportedWaterTypes(ui)});
        // Locked kinds stay in the list but show the level they wait for instead of a button to
        // select them. For the others OnSelect gives the answer, and if there is none, the answer
        // is yes.
        card.Operation = facade->IsLevelLocked()
                             ? WaitsForLevel(*facade, ui)
                             : Button{ui.LidManager()->Select(),
                                      Fn([facade, choose = OnSelect] { return !choose || choose(facade->Kind()); })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

PlainContent SelectCreatureWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .NothingHere = texts.NoCreaturesInOneOfSeveralAquariums()};
    content.StartAt = InitialCreature.get();
    const auto add = [&](const std::shared_ptr<Aquarium>& aquarium) {
        // The water of the tank decides for all its creatures at once, so an unsuitable tank is
        // skipped as a whole.
        if (!MultipleWaterTypesExtensions::Contains(Supported, aquarium->CurrentWaterType())) return;
        for (const auto& creature : aquarium->Creatures().TheItems()) {
            const auto facade = std::make_shared<EditCreatureEncapsulation>(creature);
            // Without a filter, every creature of the tank is accepted.
            if (Available && !FilterResultExtensions::IsIn(Available->Filter(*facade))) continue;
            Entry card = CardOf(facade, creature.get(), ui);
            // The order of these two assignments matters. The name that CardOf has set moves into
            // the details first, next to the name of the tank, and only then the creature's given
            // name takes its place.
            card.Details = Lines({card.Name, AsDirectString(aquarium->GivenName())});
            card.Name = AsDirectString(facade->GivenName());
            // The handler shares ownership of the tank and the creature, so both references passed
            // to OnSelect are valid at the click.
            card.Operation =
                Button{texts.Select(),
                       Fn([aquarium, creature, choose = OnSelect] { return !choose || choose(*aquarium, *creature); })};
            content.Entries.push_back(std::move(card));
        }
    };
    // The initial tank goes first, so its creatures head the list. The loop leaves it out, which
    // prevents duplicates if it is also among the others. It is used without a test and must not
    // be null.
    add(InitialAquarium);
    for (const auto& aquarium : Aquariums)
        if (aquarium != InitialAquarium) add(aquarium);
    return content;
}

PlainContent SelectVariantWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List, .Title = Kind->GetFixedName(ui)};
    for (const auto& variant : Variants) {
        // Each card combines the one kind with another variant, in the order in which the variants
        // were given.
        const auto facade = std::make_shared<ViewDecorationPrototypeWithVariantEncapsulation>(*Kind, variant);
        Entry card = CardOf(facade, variant.get(), ui);
        // OnSelect receives just the variant, as the kind is the same for the whole window. A
        // missing OnSelect counts as consent.
        card.Operation =
            Button{ui.LidManager()->Select(), Fn([variant, choose = OnSelect] { return !choose || choose(*variant); })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

} // namespace kt7
