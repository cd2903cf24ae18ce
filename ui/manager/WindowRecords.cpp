#include "ui/manager/WindowRecords.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IUIManager.h"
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
#include "game/modes/GameReal.h"

#include <fmt/core.h>

namespace kt7 {

namespace {

PlainContent Message(std::string text) {
    PlainContent content;
    content.Message = AsDirectString(std::move(text));
    return content;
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
    content.Title = texts.Game();
    using Types = ModalWindowTypes;
    const auto addFlow = [&](const PlainContent::Text& label, void (*open)(IUIManager&)) {
        content.Buttons.push_back({label, Fn([&ui, open] {
                                       open(*ui.UIManager());
                                       return false;
                                   })});
    };
    const auto add = [&](Types type, void (*open)(IUIManager&)) {
        addFlow(ModalWindowTypeExtensions::GetHeader(type, ui), open);
    };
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
    addFlow(texts.Exchange(), [](IUIManager& to) { to.ShowExchange(); });
    addFlow(texts.PiggyBank(), [](IUIManager& to) { to.ShowBubblesBankIfNotOpen(); });
    addFlow(texts.HeaderHabitatControls(), [](IUIManager& to) { to.ShowSetupHabitatControls(); });
    addFlow(texts.Controls(), [](IUIManager& to) { to.ShowSetupMiniGameControls(); });
    addFlow(texts.AquariumViewRandom(), [](IUIManager& to) { to.ViewRandomAquarium(); });
    addFlow(texts.AvailableBackups(), [](IUIManager& to) { to.ShowBrowseBackups(); });
    addFlow(texts.Backup(), [](IUIManager& to) { to.ShowBrowseNetworkBackups(); });
    addFlow(texts.Support(), [](IUIManager& to) { to.ShowOpenSupportCase(); });
    addFlow(texts.PrivacyCenter(), [](IUIManager& to) { to.ShowPrivacyUI(); });
    return content;
}

PlainContent LevelUpWindow::Plain(const IUIContext&) const { return Message(fmt::format("{}", Level)); }

PlainContent OfflineEarningsWindow::Plain(const IUIContext& ui) const {
    const SimpleMonetaryValueStructBased coins(Currencies::Coin, Coins);
    return Message(coins.GetText(ui, true));
}

PlainContent DailyRewardWindow::Plain(const IUIContext& ui) const { return Message(Reward.GetText(ui, true)); }

PlainContent ShopSimpleWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    content.Message = ui.LidManager()->GetIAPMonetaryValueRequiredMessage(Missing.Currency);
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
