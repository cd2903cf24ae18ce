#include "ui/manager/PlainLists.h"

#include "contracts/containers/NurseryTypes.h"
#include "contracts/items/MaturityStates.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storage.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decorations.h"
#include "game/items/TimeWarpOptionSpecification.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/GravelEncapsulations.h"
#include "ui/encapsulations/placed/LightEncapsulations.h"

#include <fmt/core.h>

namespace kt7::PlainLists {
namespace {

using Text = PlainContent::Text;
using Price = SimpleMonetaryValueStructBased;

// "Neon tetra 12"; what costs nothing has its name alone.
Text WithPrice(const Text& name, const Price& price, const IUIContext& ui) {
    return price.IsRealAmount() ? AsDirectString(name->Value() + " " + price.GetText(ui, true)) : name;
}
PlainContent::Button Entry(const Text& label, std::function<void()> act, bool closes = false) {
    return {label, Fn([act = std::move(act), closes] {
                act();
                return closes;
            })};
}
// The window of a thing goes with it.
Func<bool> Changed(std::function<int()> count) {
    return Fn([count, before = count()] { return count() != before; });
}

PlainContent CreaturesIn(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(&container);
    if (!tank) return content;
    const auto held = Hold(&container);
    EditCreatureEncapsulation::All all;
    for (const auto& creature : tank->Creatures().TheItems())
        all.push_back(std::make_shared<EditCreatureEncapsulation>(creature));
    if (EditCreatureEncapsulation::CanAddTo(tank))
        content.Buttons.push_back(Entry(ui.LidManager()->Buy(), [held, tank, &ui] {
            EditCreatureEncapsulation::AddToWithUIIntegration(tank, ui);
        }));
    for (const auto& one : all)
        content.Buttons.push_back(
            Entry(AsDirectString(one->GivenName()), [held, tank, one, all, &ui] { one->OpenInfoUI(*tank, all, ui); }));
    content.IsLive = true;
    return content;
}

PlainContent DecorationsIn(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(&container);
    if (!tank) return content;
    const auto held = Hold(&container);
    EditDecorationEncapsulation::All all;
    for (const auto& decoration : tank->Decorations().TheItems())
        all.push_back(std::make_shared<EditDecorationEncapsulation>(decoration));
    if (EditDecorationEncapsulation::CanAddTo(tank))
        content.Buttons.push_back(Entry(ui.LidManager()->Buy(), [held, tank, &ui] {
            EditDecorationEncapsulation::AddToWithUIIntegration(tank, ui);
        }));
    for (const auto& one : all)
        content.Buttons.push_back(
            Entry(one->GetFixedName(ui), [held, tank, one, all, &ui] { one->OpenInfoUI(*tank, all, ui); }));
    content.IsLive = true;
    return content;
}

PlainContent StorageItems(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    const auto storage = std::dynamic_pointer_cast<Storage>(Hold(&container));
    if (!storage) return content;
    for (const auto& item : StorageItemEncapsulation::Create(*storage))
        content.Buttons.push_back(
            Entry(item->GetFixedName(ui), [storage, item, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }));
    content.IsLive = true;
    return content;
}

PlainContent CreatureOffers(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(&container);
    if (!tank) return content;
    for (const auto& offer : BuyCreatureEncapsulation::Create(
             tank->GetAvailableCreaturePrototypesShop(), tank->GetAvailableCreaturePrototypesBreedLibrary(),
             tank->GetAvailableCreaturesCollections(true), MaturityStates::Juvenile,
             tank->GetAvailableCreaturesStorages(), tank->GetAvailableCreaturesNurseries()))
        if (!offer->IsLevelLocked())
            content.Buttons.push_back(
                Entry(WithPrice(offer->GetFixedName(ui), offer->GetPriceBuy(), ui),
                      [held = Hold(&container), tank, offer, &ui] { offer->BuyForWithUIIntegration(*tank, ui); }));
    return content;
}

PlainContent DecorationOffers(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(&container);
    if (!tank) return content;
    for (const auto& offer : BuyDecorationEncapsulation::Create(tank->GetAvailableDecorationPrototypesShop(),
                                                                tank->GetAvailableDecorationsStorage(),
                                                                tank->GetAvailableDecorationsOtherContainers()))
        if (!offer->IsLevelLocked())
            content.Buttons.push_back(
                Entry(WithPrice(offer->GetFixedName(ui), offer->GetPriceBuy(), ui),
                      [held = Hold(&container), tank, offer, &ui] { offer->BuyForWithUIIntegration(*tank, ui, {}); }));
    return content;
}

// Kinds that are unlocked once and then lie at one place of the tank.
template <class TOffer, class TKinds, class TPlace>
PlainContent PlacedOffers(ContainerBase& container, const TKinds& kinds, TPlace place, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<typename TOffer::Container*>(&container);
    for (const auto& kind : kinds) {
        const auto offer = std::make_shared<TOffer>(&*kind);
        if (offer->IsLevelLocked()) continue;
        const Price price = offer->CanUse(*tank) ? Price::Free() : offer->GetPriceBuyFor(container.Game());
        content.Buttons.push_back(
            Entry(WithPrice(offer->GetFixedName(ui), price, ui), [held = Hold(&container), tank, offer, place, &ui] {
                if (offer->CanUse(*tank))
                    offer->SetInWithUIIntegration(*tank, place, ui, {});
                else
                    offer->BuyForAndSetInWithUIIntegration(*tank, place, ui, {});
            }));
    }
    return content;
}

PlainContent TimeWarps(ContainerBase& container, const IUIContext& ui) {
    using Options = TimeWarpOptionSpecificationTimeWarpOptions;
    PlainContent content;
    content.IsLive = true;
    content.Message = ui.LidManager()->TimeWarpWarning();
    for (const Options option : platform::EnumValues<Options>()) {
        const auto warp = TimeWarpOptionSpecification::GetOption(option, container);
        if (!warp.CanDo()) continue;
        const std::string time = ui.LidManager()->GetLargestComponentFromSecondsAtMostHours(
            static_cast<float>(warp.Seconds()), ILidManager::TimeUnitOptions::Short, ILidManager::ZeroOptions::Keep);
        content.Buttons.push_back(
            Entry(WithPrice(AsDirectString(time), warp.Price(), ui), [warp, &ui] { warp.Do(ui, {}); }));
    }
    return content;
}

PlainContent FilterLevels(ContainerBase& container, const IUIContext& ui) {
    PlainContent content;
    auto* const tank = dynamic_cast<IContainerWithEquipmentFilterAndCreatures*>(&container);
    if (!tank) return content;
    for (const ILogicEquipmentFilterLevelLevels level : platform::EnumValues<ILogicEquipmentFilterLevelLevels>()) {
        const auto filter = std::make_shared<EquipmentFilterLevelEncapsulation>(*tank, level);
        if (!filter->IsEnabled())
            content.Buttons.push_back(Entry(
                WithPrice(filter->GetName(ui), filter->GetPriceUpgradeTo(), ui),
                [filter, &ui] { filter->BuyWithUIIntegration(ui, {}); }, true));
    }
    return content;
}

// Plans a container and offers it. One that found no buyer ends.
template <class TFacade, class TPrototype, class TCollection, class F>
void Offer(PlainContent& content, TPrototype& kind, TCollection& collection, const typename TFacade::Callback& onBought,
           const IUIContext& ui, F plan) {
    const auto sample = plan();
    Price price;
    if constexpr (requires { TFacade(sample).GetCurrentPrice(collection); })
        price = TFacade(sample).GetCurrentPrice(collection);
    else
        price = TFacade(sample).GetPriceBuy(collection);
    sample->DestroyContainer();
    content.Buttons.push_back(Entry(
        WithPrice(kind.GetFixedName(ui), price, ui),
        [&collection, onBought, &ui, plan] {
            const auto planned = plan();
            TFacade(planned).AddToWithUIIntegration(collection, ui, onBought);
            if (!collection.Items().Contains(planned.get())) planned->DestroyContainer();
        },
        true));
}

Text RewardOf(MainMissionEncapsulation& mission, const IUIContext& ui) {
    const Price reward = mission.GetReward1();
    return reward.IsRealAmount() ? AsDirectString(reward.GetText(ui, true)) : DirectString::Empty();
}

} // namespace

PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, int32_t index, const IUIContext& ui) {
    switch (type) {
    case ModalWindowTypes::CreaturesInAquarium:
    case ModalWindowTypes::CreaturesInHabitat:
    case ModalWindowTypes::CreaturesInNursery: return CreaturesIn(container, ui);
    case ModalWindowTypes::DecorationsInAquarium: return DecorationsIn(container, ui);
    case ModalWindowTypes::ItemsInStorage: return StorageItems(container, ui);
    case ModalWindowTypes::BuyCreatureAquarium: return CreatureOffers(container, ui);
    case ModalWindowTypes::BuyDecoration: return DecorationOffers(container, ui);
    case ModalWindowTypes::TimeWarp: return TimeWarps(container, ui);
    case ModalWindowTypes::EquipmentFilters: return FilterLevels(container, ui);
    case ModalWindowTypes::BuyBackground:
        if (auto* const tank = dynamic_cast<IContainerWithBackgrounds*>(&container))
            return PlacedOffers<BuyBackgroundEncapsulation>(
                container, tank->GetAvailableBackgroundPrototypesShop(true),
                ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium, ui);
        break;
    case ModalWindowTypes::BuyLight:
        if (auto* const tank = dynamic_cast<IContainerWithLights*>(&container))
            return PlacedOffers<EditLightPrototypeEncapsulation>(container, tank->GetAvailableLightPrototypesShop(true),
                                                                 ILogicLightPrototypeIndividualPositions::Global, ui);
        break;
    case ModalWindowTypes::BuyGravel:
        if (auto* const tank = dynamic_cast<IContainerWithGravels*>(&container))
            return PlacedOffers<EditGravelPrototypeEncapsulation>(container, tank->GetAvailableGravelPrototypesShop(),
                                                                  ILogicGravelIndex(index), ui);
        break;
    case ModalWindowTypes::BuyScattered:
        if (auto* const tank = dynamic_cast<IContainerWithScattereds*>(&container))
            return PlacedOffers<EditScatteredEncapsulation>(container, tank->GetAvailableScatteredPrototypesShop(),
                                                            ILogicScatteredIndex(index), ui);
        break;
    default: break;
    }
    return {};
}

PlainContent OfCreature(IContainerWithCreatures& container, const std::shared_ptr<EditCreatureEncapsulation>& creature,
                        const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content;
    content.Title = AsDirectString(creature->GivenName());
    content.Message =
        AsDirectString(fmt::format("{}\n{}\n{}", creature->GetFixedName(ui)->Value(),
                                   creature->GetScientificName(ui)->Value(), creature->GetSize(ui)->Value()));
    const auto held = Hold(&container.AsContainerBase());
    const auto add = [&](const Text& label, const Price& price, auto act) {
        content.Buttons.push_back(Entry(WithPrice(label, price, ui),
                                        [held, tank = &container, creature, &ui, act] { act(*creature, *tank, ui); }));
    };
    add(texts.Sell(), creature->GetPriceSellIn(true, container),
        [](auto& one, auto& tank, auto& to) { one.SellInWithUIIntegration(tank, to, {}); });
    add(texts.Breed(), creature->GetPriceBreed(true),
        [](auto& one, auto&, auto& to) { one.BreedWithUIIntegration(to, {}); });
    add(texts.InstantGrow(), creature->GetPriceInstantGrowIn(&container, true),
        [](auto& one, auto& tank, auto& to) { one.InstantGrowInWithUIIntegration(&tank, to, {}); });
    add(texts.Storage(), Price::Free(),
        [](auto& one, auto& tank, auto& to) { one.MoveToStorageWithUIIntegration(tank, to, {}); });
    content.IsOver = Changed([held, tank = &container] { return tank->Creatures().TheItems().Count(); });
    return content;
}

PlainContent OfDecoration(IContainerWithDecorations& container,
                          const std::shared_ptr<EditDecorationEncapsulation>& decoration, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content;
    content.Title = decoration->GetFixedName(ui);
    const auto held = Hold(&container.AsContainerBase());
    content.Buttons = {
        Entry(WithPrice(texts.Sell(), decoration->GetPriceSellIn(true, container), ui),
              [held, tank = &container, decoration, &ui] { decoration->SellInWithUIIntegration(*tank, ui, {}); }),
        Entry(texts.Storage(), [held, tank = &container, decoration, &ui] {
            decoration->MoveToStorageWithUIIntegration(*tank, ui, {});
        })};
    content.IsOver = Changed([held, tank = &container] { return tank->Decorations().TheItems().Count(); });
    return content;
}

PlainContent NewAquariums(GameBase& game, const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought,
                          const IUIContext& ui) {
    PlainContent content;
    for (AquariumPrototype* const kind : game.Aquariums().GetAvailablePrototypes())
        Offer<EditAquariumEncapsulation>(content, *kind, game.Aquariums(), onBought, ui, [kind, &game] {
            return kind->GetDefaultCreationParameters(Identifier::None).Create(game);
        });
    return content;
}

PlainContent NewNurseries(GameBase& game, const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought,
                          const IUIContext& ui) {
    PlainContent content;
    for (NurseryPrototype* const kind : game.Nurseries().GetAvailablePrototypes())
        Offer<EditNurseryEncapsulation>(content, *kind, game.Nurseries(), onBought, ui,
                                        [kind, &game] { return kind->GetDefaultCreationParameters().Create(game); });
    return content;
}

PlainContent Containers(GameBase& game, const SelectAquariumOrHabitat& choice, const IUIContext& ui) {
    PlainContent content;
    const auto add = [&](ContainerBase& container) {
        if (choice.OnCanSelect) {
            const Result<MoveFractionOnlyResults> can = choice.OnCanSelect(container);
            if (!can.Success() || !MoveFractionOnlyResultExtensions::IsSuccess(can.Value())) return;
        }
        content.Buttons.push_back({AsDirectString(container.GivenName()), Fn([held = Hold(&container), choice] {
                                       return !choice.OnSelect || choice.OnSelect(*held);
                                   })});
    };
    if (choice.ShowAquariums)
        for (const auto& one : choice.Aquariums ? *choice.Aquariums : game.Aquariums().Items().ToArray()) add(*one);
    if (choice.ShowHabitats)
        for (const auto& one : choice.Habitats ? *choice.Habitats : game.Habitats().Items().ToArray()) add(*one);
    if (choice.ShowStorage) content.Buttons.push_back({ui.LidManager()->Storage(), choice.OnSelectStorage});
    return content;
}

PlainContent Skills(GameReal& game, const IUIContext& ui) {
    PlainContent content;
    for (SkillBase* const skill : game.Skills().GetAllSkills()) {
        const auto facade = std::make_shared<SkillEncapsulation>(skill);
        if (facade->GetIsActivatedFully() || facade->IsLevelLocked() || !facade->IsActivatableDueToDependency())
            continue;
        content.Buttons.push_back(Entry(
            WithPrice(facade->GetFixedName(ui), facade->GetPriceBuyNextLevel(game), ui),
            [held = Hold(&game), facade, &ui] { facade->BuyNextLevelWithUIIntegration(*held, ui, {}, true); }, true));
    }
    return content;
}

PlainContent Missions(GameReal& game, const IUIContext& ui) {
    PlainContent content;
    std::string today;
    for (const auto& mission : MissionEncapsulation::CreateMissions(*game.Missions())) {
        if (const auto main = std::dynamic_pointer_cast<MainMissionEncapsulation>(mission)) {
            content.Buttons.push_back(Entry(main->GetFixedName(ui), [main, &ui] { main->OpenInfoUIMission(ui); }));
        } else if (const auto daily = std::dynamic_pointer_cast<MissionDailyEncapsulation>(mission)) {
            today += (today.empty() ? "" : "\n") + daily->GetDescription(ui)->Value();
            if (daily->IsDone())
                content.Buttons.push_back(Entry(
                    WithPrice(daily->GetFixedName(ui), daily->GetReward(), ui),
                    [held = Hold(&game), daily] { daily->ClaimRewardAndUpdateState(); }, true));
        }
    }
    content.Message = AsDirectString(today);
    return content;
}

PlainContent Achievements(GameReal& game, const IUIContext& ui) {
    PlainContent content;
    for (const auto& mission : MissionEncapsulation::CreateAchievements(*game.Missions()))
        if (const auto goal = std::dynamic_pointer_cast<MissionAchievementEncapsulation>(mission))
            content.Buttons.push_back(Entry(
                WithPrice(goal->GetFixedName(ui), goal->GetReward(), ui),
                [held = Hold(&game), goal] { goal->ClaimRewardAndUpdateState(); }, false));
    return content;
}

PlainContent StartOfMission(const std::shared_ptr<MainMissionEncapsulation>& mission, bool isRunning,
                            const IUIContext& ui) {
    PlainContent content;
    content.Title = mission->GetFixedName(ui);
    content.Message = AsDirectString(mission->GetDescription(ui)->Value() + "\n" + RewardOf(*mission, ui)->Value());
    if (!isRunning)
        content.Buttons = {Entry(
            ui.LidManager()->PlayNow(), [mission, &ui] { mission->PlayWithUIIntegration(ui); }, true)};
    return content;
}

PlainContent EndOfMission(const std::shared_ptr<MainMissionEncapsulation>& mission, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    const bool won = mission->IsSuccess();
    const Action<> leave = Fn([mission, &ui] { mission->StopPlayingWithUIIntegration(ui); });
    PlainContent content;
    content.Title = won ? texts.MissionSuccess() : texts.MissionNoSuccess();
    content.Message = won ? RewardOf(*mission, ui) : mission->GetDescription(ui);
    content.OnShown = Fn([mission] { mission->OnOpenedEndUIMission(); });
    content.OnCloseOnly = leave;
    content.Buttons = {Entry(
        texts.Okay(), [leave] { leave(); }, true)};
    const Price more = mission->ContinuePaidPrice();
    if (!won && more.IsRealAmount())
        content.Buttons.push_back(Entry(
            WithPrice(texts.Continue(), more, ui), [mission, &ui] { mission->ContinuePaidWithUIIntegration(ui, {}); },
            true));
    return content;
}

} // namespace kt7::PlainLists
