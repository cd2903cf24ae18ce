#include "ui/manager/WindowRecords.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"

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
    PlainContent content;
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
    add(Types::Exchange, [](IUIManager& to) { to.ShowExchange(); });
    add(Types::BubblesBank, [](IUIManager& to) { to.ShowBubblesBankIfNotOpen(); });
    add(Types::HabitatControls, [](IUIManager& to) { to.ShowSetupHabitatControls(); });
    add(Types::MiniGameControls, [](IUIManager& to) { to.ShowSetupMiniGameControls(); });
    ILidManager& texts = *ui.LidManager();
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

} // namespace kt7
