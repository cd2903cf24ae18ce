#include "ui/manager/WindowRecords.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/missions/Missions.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/windows/Windows.h"

#include <fmt/core.h>

namespace kt7 {

namespace {

// A product of the shop, with its price.
PlainContent::Button Offer(const IUIContext& ui, const std::shared_ptr<IShopPurchaseEncapsulation>& offer) {
    return {AsDirectString(offer->Title()->Value() + " " + offer->PriceString()), Fn([&ui, offer] {
                offer->BuyWithUIIntegration(ui, {});
                return false;
            })};
}

// Enters the container; the windows go.
PlainContent::Button Entrance(const IUIContext& ui, ContainerBase& container) {
    return {AsDirectString(container.GivenName()), Fn(&container, [&ui, &container] {
                const auto held = Hold(&container);
                held->WorkOnContainer();
                ui.ModalWindowManager()->CloseAllModalWindows();
                return true;
            })};
}

} // namespace

PlainContent MainMenuWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content;
    using Types = ModalWindowTypes;
    const auto addFlow = [&](const PlainContent::Text& label, void (*open)(IUIManager&)) {
        content.Buttons.push_back({label, Fn([&ui, open] {
                                       open(*ui.UIManager());
                                       return false;
                                   })});
    };
    const auto add = [&](Types type, void (*open)(IUIManager&)) { addFlow(Windows::TitleOf(ui, type), open); };
    add(Types::DetailedAquariumList,
        [](IUIManager& to) { to.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); });
    add(Types::CreaturesInNursery,
        [](IUIManager& to) { to.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); });
    add(Types::DetailedHabitatList,
        [](IUIManager& to) { to.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); });
    add(Types::ItemsInStorage, [](IUIManager& to) { to.ShowItemsInStorage(nullptr); });
    add(Types::Missions, [](IUIManager& to) { to.ShowMissionsByClosingAllAboveOrCreatingNew({}); });
    add(Types::MissionsAchievements, [](IUIManager& to) { to.ShowAchievements(); });
    add(Types::DetailedSkillList, [](IUIManager& to) { to.ShowDetailedSkillOverview({}); });
    add(Types::Lab, [](IUIManager& to) { to.ShowLab(); });
    add(Types::Shop, [](IUIManager& to) { to.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); });
    add(Types::Social, [](IUIManager& to) { to.ShowSocial(); });
    add(Types::Settings, [](IUIManager& to) { to.ShowSettings({}); });
    add(Types::BreedLab, [](IUIManager& to) { to.ShowBreedLab(); });
    add(Types::Exchange, [](IUIManager& to) { to.ShowExchange(); });
    add(Types::BubblesBank, [](IUIManager& to) { to.ShowBubblesBankIfNotOpen(); });
    add(Types::HabitatControls, [](IUIManager& to) { to.ShowSetupHabitatControls(); });
    add(Types::MiniGameControls, [](IUIManager& to) { to.ShowSetupMiniGameControls(); });
    addFlow(texts.AquariumViewRandom(), [](IUIManager& to) { to.ViewRandomAquarium(); });
    addFlow(texts.AvailableBackups(), [](IUIManager& to) { to.ShowBrowseBackups(); });
    addFlow(texts.Backup(), [](IUIManager& to) { to.ShowBrowseNetworkBackups(); });
    addFlow(texts.Support(), [](IUIManager& to) { to.ShowOpenSupportCase(); });
    addFlow(texts.PrivacyCenter(), [](IUIManager& to) { to.ShowPrivacyUI(); });
    return content;
}

PlainContent SettingsWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    GameGlobalSettings& settings = ui.GlobalSettingsManager()->GlobalSettings();
    using Switches = GameGlobalSettingsSwitches;
    PlainContent content;
    content.Toggles = {{texts.SettingsMusicEnabled(), settings.SwitchToggle(Switches::Music)},
                       {texts.SettingsSoundEnabled(), settings.SwitchToggle(Switches::Sound)},
                       {texts.SettingsBubbleSoundEnabled(), settings.SwitchToggle(Switches::BubbleSound)},
                       {texts.SettingsCausticsEnabled(), settings.SwitchToggle(Switches::Caustics)},
                       {texts.SettingsGodRaysEnabled(), settings.SwitchToggle(Switches::GodRays)},
                       {texts.SettingsKeepScreenOn(), settings.KeepScreenOnToggleEncapsulation()},
                       {texts.SettingsShowFPS(), settings.SwitchToggle(Switches::ShowFPS)}};
    const Action<> restart = Fn(Game.get(), [game = Game.get()] { game->StartAnotherNewGame(); });
    content.Buttons = {{texts.NewGame(), Fn([&ui, restart] {
                            ui.UIManager()->ShowStartNewGame(restart);
                            return false;
                        })}};
    content.OnClosed = Fn([&ui] { static_cast<void>(ui.GlobalSettingsManager()->Save()); });
    return content;
}

PlainContent ExchangeWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.IsLive = true;
    GameReal& career = *Game->AsReal();
    for (const ExchangeOptionSpecification& option :
         {career.ExchangeOptionSpecification1(), career.ExchangeOptionSpecification2(),
          career.ExchangeOptionSpecification3(), career.ExchangeOptionSpecification4()})
        content.Buttons.push_back(
            {AsDirectString(option.Source().GetText(ui, true) + " > " + option.Target().GetText(ui, true)),
             Fn([&ui, option, game = Game] {
                 option.Do(ui, {});
                 return false;
             })});
    return content;
}

PlainContent BubblesBankWindow::Plain(const IUIContext& ui) const {
    BubblesBank& bank = Game->AsReal()->BubblesBank();
    const auto offer = bank.IAPCurrentLevel();
    PlainContent content;
    content.IsLive = true;
    content.Message =
        AsDirectString(ui.UIManager()->BubblesBankPercentageFilled()->Get() + "\n" + offer->Description()->Value());
    if (bank.CanBuy()) content.Buttons = {Offer(ui, offer)};
    return content;
}

PlainContent CaughtWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    const auto creature = std::make_shared<EditCreatureEncapsulation>(Caught.Creature);
    PlainContent content;
    content.Picture = creature->GetThumbnailInfo(ui);
    content.Message = AsDirectString(creature->GetFixedName(ui)->Value() + "\n" +
                                     texts.GetDeliveryTime(creature->GetPostalDeliveryTimeInSeconds(true))->Value());
    const Action<> onMoved = Fn([game = Game, caught = Caught.Creature] {
        GameReal* const career = game->AsReal();
        if (career && career->Missions()) career->Missions()->OnCreatureCaughtAndMovedToStorage(*caught);
    });
    content.Buttons = {{texts.Send(), Fn([&ui, creature, habitat = Caught.Habitat, onMoved] {
                            return creature->MoveToStorageWithUIIntegration(*habitat, ui, onMoved);
                        })}};
    return content;
}

PlainContent LevelUpWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.Title = ui.LidManager()->LevelUp();
    content.Message = ui.LidManager()->GetLevel(Level, true);
    content.Buttons = {{ui.LidManager()->Okay(), {}}};
    return content;
}

PlainContent OfflineEarningsWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    const SimpleMonetaryValueStructBased coins(Currencies::Coin, Coins), points(Currencies::GamePoint, GamePoints);
    PlainContent content;
    content.Message = AsDirectString(texts.GetOfflineEarningsTimeInfo(Seconds)->Value() + "\n" +
                                     coins.GetText(ui, true) + "\n" + points.GetText(ui, true));
    content.Buttons = {{texts.Okay(), {}}};
    return content;
}

// Paid when it closes, whatever the way.
PlainContent DailyRewardWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.Message = AsDirectString(Reward.GetText(ui, true));
    content.Buttons = {{ui.LidManager()->ClaimYourReward(), {}}};
    content.OnClosed = Fn([game = Game, reward = Reward] { static_cast<void>(game->Payout(reward, true, false)); });
    return content;
}

PlainContent ShopWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    for (const auto& offer : Game->GetIAPs(true)) content.Buttons.push_back(Offer(ui, offer));
    return content;
}
PlainContent ShopSimpleWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.Message = ui.LidManager()->GetIAPMonetaryValueRequiredMessage(Missing.Currency);
    for (const auto& offer : Game->GetIAPsForCurrencySortedAsNewList(Missing.Currency, false))
        content.Buttons.push_back(Offer(ui, offer));
    return content;
}

PlainContent AquariumListWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    if (Nurseries)
        for (const auto& nursery : Game->Nurseries().TheItems()) content.Buttons.push_back(Entrance(ui, *nursery));
    else
        for (const auto& aquarium : Game->Aquariums().TheItems()) content.Buttons.push_back(Entrance(ui, *aquarium));
    return content;
}

PlainContent HabitatListWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    for (const auto& habitat : Game->Habitats().TheItems()) content.Buttons.push_back(Entrance(ui, *habitat));
    return content;
}

PlainContent MissionsWindow::Plain(const IUIContext& ui) const { return PlainLists::Missions(*Game->AsReal(), ui); }
PlainContent AchievementsWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Achievements(*Game->AsReal(), ui);
}
PlainContent SkillsWindow::Plain(const IUIContext& ui) const { return PlainLists::Skills(*Game->AsReal(), ui); }
PlainContent MissionStartWindow::Plain(const IUIContext& ui) const {
    return PlainLists::StartOfMission(Mission, IsRunning, ui);
}
PlainContent MissionEndWindow::Plain(const IUIContext& ui) const { return PlainLists::EndOfMission(Mission, ui); }

PlainContent AddAquariumWindow::Plain(const IUIContext& ui) const {
    return PlainLists::NewAquariums(*Game, OnBought, ui);
}
PlainContent AddNurseryWindow::Plain(const IUIContext& ui) const {
    return PlainLists::NewNurseries(*Game, OnBought, ui);
}
PlainContent SelectContainerWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Containers(*Game, Choice, ui);
}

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
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(Container.get());
    return tank && Current ? PlainLists::OfCreature(*tank, Current, ui) : PlainContent();
}
PlainContent DecorationInfoWindow::Plain(const IUIContext& ui) const {
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(Container.get());
    return tank && Current ? PlainLists::OfDecoration(*tank, Current, ui) : PlainContent();
}

PlainContent SelectCreatureKindWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    for (const auto& kind : Kinds)
        if (kind != Exclusion)
            content.Buttons.push_back(
                {kind->GetFixedName(ui), Fn([kind, choose = OnSelect] { return !choose || choose(*kind); })});
    return content;
}
PlainContent SelectVariantWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.Title = Kind->GetFixedName(ui);
    for (const auto& variant : Variants)
        content.Buttons.push_back({AsDirectString(fmt::format("{}", content.Buttons.size() + 1)),
                                   Fn([variant, choose = OnSelect] { return !choose || choose(*variant); })});
    return content;
}

} // namespace kt7
