/*
 * Builds the content of the game's own windows: menu, controls, pause, skills, missions,
 * milestones, achievements and the bubbles bank. OfGame picks a builder by window type, while
 * Pause, Skills and Missions take further arguments and are called on their own. The builders read
 * the game and the managers of the UI context, fill in texts, entries and buttons, and leave
 * actions to handlers that run later. Many handlers keep a reference to the context, which must
 * therefore outlive the content. GoalCard, KindCard and MainMissionCard make the entries of the
 * achievement and mission lists.
 */
#include "ui/manager/PlainGame.h"

#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/settings/ControlDefaults.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/engine/IEngineManager.h"
#include "game/core/GamePermissions.h"
#include "game/missions/Missions.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/PlainParts.h"
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"
#include "ui/widgets/displays/MilestonesUI.h"

#include <fmt/core.h>

namespace kt7::PlainGame {

using namespace PlainParts;

// A way to everything.
static PlainContent MainMenu(GameBase& game, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::MenuOverTank, .IsLive = true};
    // open is a plain function pointer, so the lambdas passed in below must capture nothing. The
    // handler copies the pointer and asks for the manager only on the click. A button that isn't
    // enabled is still added, so the menu keeps its order and length.
    const auto add = [&](const Text& label, IconTypesV2 icon, void (*open)(IUIManager&), bool isEnabled = true) {
        content.Buttons.push_back({.Label = label,
                                   .OnClick = Stay([&ui, open] { open(*ui.UIManager()); }),
                                   .Icon = icon,
                                   .IsEnabled = isEnabled});
    };
    const auto has = [](PermissionResults result) { return PermissionResultExtensions::Has(result); };
    GameBase::PermissionsBaseImpl& permissions = game.Permissions();
    // One of the three permissions is enough for the lab, while BreedLab below needs the last one:
    // a game that allows only recoloring has Lab enabled and BreedLab disabled.
    const bool hasLab = has(permissions.CanPlaceStickersOnCreatures()) || has(permissions.CanRecolorCreatures()) ||
                        has(permissions.CanXBreedAtAll());
    // clang-format off
    add(texts.Aquariums(), IconTypesV2::Aquarium, [](IUIManager& to) { to.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); });
    add(texts.Nurseries(), IconTypesV2::Nursery, [](IUIManager& to) { to.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); });
    add(texts.Habitats(), IconTypesV2::Habitats, [](IUIManager& to) { to.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); });
    add(texts.Lab(), IconTypesV2::Lab, [](IUIManager& to) { to.ShowLab(); }, hasLab);
    add(texts.Missions(), IconTypesV2::Missions, [](IUIManager& to) { to.ShowMissionsByClosingAllAboveOrCreatingNew({}); });
    add(texts.Skills(), IconTypesV2::Skills, [](IUIManager& to) { to.ShowDetailedSkillOverview({}); });
    add(texts.Achievements(), IconTypesV2::Achievements, [](IUIManager& to) { to.ShowAchievements(); });
    add(texts.Storage(), IconTypesV2::Storage, [](IUIManager& to) { to.ShowItemsInStorage(nullptr); });
    add(texts.ShopIAP(), IconTypesV2::Shop, [](IUIManager& to) { to.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); });
    add(texts.Neighbors(), IconTypesV2::Neighbours, [](IUIManager& to) { to.ShowSocial(); });

    add(texts.BreedLab(), IconTypesV2::XBreed, [](IUIManager& to) { to.ShowBreedLab(); }, has(permissions.CanXBreedAtAll()));
    add(texts.Exchange(), IconTypesV2::Exchange, [](IUIManager& to) { to.ShowExchange(); });
    add(texts.PiggyBank(), IconTypesV2::Pig, [](IUIManager& to) { to.ShowBubblesBankIfNotOpen(); }, ui.UIManager()->HasStore());
    add(texts.Settings(), IconTypesV2::Settings, [](IUIManager& to) { to.ShowSettings({}); });
    add(texts.Controls(), IconTypesV2::Controller, [](IUIManager& to) { to.ShowSetupHabitatControls(); });
    add(texts.AquariumViewRandom(), IconTypesV2::Random, [](IUIManager& to) { to.ViewRandomAquarium(); });
    add(texts.Backup(), IconTypesV2::Backup, [](IUIManager& to) { to.ShowBrowseNetworkBackups(); });
    add(texts.RestoreBackup(), IconTypesV2::Restore, [](IUIManager& to) { to.ShowBrowseBackups(); });
    add(texts.Support(), IconTypesV2::Help, [](IUIManager& to) { to.ShowOpenSupportCase(); }, ui.UIManager()->HasBackend());
    add(texts.PrivacyCenter(), IconTypesV2::Info, [](IUIManager& to) { to.ShowPrivacyUI(); });
    // clang-format on
    return content;
}

// Options

namespace {} // namespace

// The toggle and slider objects are shared by the content and the reset handler, so a reset goes
// through the same objects the player moves. The settings are captured by reference and have to
// outlive the window.
static PlainContent HabitatControls(const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    auto& controls = ui.GlobalSettingsManager()->GlobalSettings().Habitats();
    const auto view = controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatView),
               move = controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatMove),
               action = controls.ActionSizeSliderEncapsulationV2(),
               transparency = controls.TransparencyBetween0And1SliderEncapsulationV2();
    const auto flip = controls.FlipViewAxisToggleEncapsulationV2();
    // Read once per build: both texts of the message describe the placing at this moment, not one
    // swapped later.
    const auto placing = controls.ControlPlacing().Get();
    PlainContent content{.Message =
                             Lines({texts.GetHabitatConfigLeftSide(placing), texts.GetHabitatConfigRightSide(placing)}),
                         .Toggles = {{texts.HabitatConfigInvertViewAxis(), flip}},
                         .Sliders = {{texts.HabitatConfigVirtualStickSizeView(), view},
                                     {texts.HabitatConfigVirtualStickSizeMove(), move},
                                     {texts.HabitatConfigSizeAction(), action},
                                     {texts.HabitatConfigTransparency(), transparency}},
                         .IsLive = true};
    // Positions and the placing have no slider here and are written to the settings directly;
    // sizes, transparency and the flipped axis go through the shared objects. The defaults are
    // fetched on the click, not when the window is built.
    const auto reset = [&ui, &controls, view, move, action, transparency, flip] {
        const IHabitatControlSettings& usual = ui.UIManager()->HabitatControlDefaults();
        controls.VirtualStickMove().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStickMove());
        controls.VirtualStickView().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStickView());
        controls.Action().SetPositionBetweenMinus1And2(usual.PositionBetween0And1Action());
        controls.SetControlPlacing(usual.ControlPlacing());
        view->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStickView());
        move->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStickMove());
        action->SetAndReturnIfSet(usual.SizeBetween0And1Action());
        transparency->SetAndReturnIfSet(usual.TransparencyBetween0And1());
        flip->SetAndReturnIfSet(usual.FlipHabitatViewAxis());
    };
    content.Buttons = {
        {texts.Reset(), Stay(reset)},
        {.OnClick = Stay([&ui, &controls] { controls.SwapControlPlacing(ui); }), .Icon = IconTypesV2::Swap}};
    // The reset handler makes no call to Save itself, so its changes are saved from here when the
    // window closes. The cast discards the result, and closing doesn't depend on it.
    content.OnClosed = Fn([&ui] { static_cast<void>(ui.GlobalSettingsManager()->Save()); });
    return content;
}

static PlainContent MiniGameControls(const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    auto& controls = ui.GlobalSettingsManager()->GlobalSettings().MiniGames();
    const auto size = controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::MiniGameControl),
               transparency = controls.TransparencyBetween0And1SliderEncapsulationV2();
    PlainContent content{
        .Message = texts.MiniGameConfigInfo(),
        .Sliders = {{texts.MiniGameConfigVirtualStickSize(), size}, {texts.MiniGameConfigTransparency(), transparency}},
        .IsLive = true};
    // Works like the reset of HabitatControls: the positions go straight to the settings, while
    // size and transparency are set through the objects behind the two sliders.
    const auto reset = [&ui, &controls, size, transparency] {
        const IMiniGameControlSettings& usual = ui.UIManager()->MiniGameControlDefaults();
        controls.VirtualStick().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStick());
        controls.Action().SetPositionBetweenMinus1And2(usual.PositionBetween0And1Action());
        size->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStick());
        transparency->SetAndReturnIfSet(usual.TransparencyBetween0And1());
    };
    content.Buttons = {{texts.Reset(), Stay(reset)}};
    content.OnClosed = Fn([&ui] { static_cast<void>(ui.GlobalSettingsManager()->Save()); });
    return content;
}

// Works with or without a mission. The buttons are Continue, Controls, Settings, then Info if
// there is a mission, and Exit last: five with a mission, four without.
PlainContent Pause(const std::shared_ptr<MainMissionEncapsulation>& mission, const Action<>& onExit,
                   const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    PlainContent content;
    // Without a mission CatchTimeBased stands in, so both checks on the type below still get a
    // value and the null pointer isn't touched.
    const IMainMissionTypes type = mission ? mission->MainMissionType() : IMainMissionTypes::CatchTimeBased;
    const bool isMiniGame = MainMissionExtensions::IsMiniGameMission(type);
    content.Buttons = {{texts.Continue(), {}, IconTypesV2::Play},
                       {.Label = texts.Controls(),
                        .OnClick = Stay([&manager, isMiniGame] {
                            // isMiniGame was settled when the window was built. A type that is
                            // neither a mini-game nor a habitat mission leaves this button visible
                            // but disabled.
                            isMiniGame ? manager.ShowSetupMiniGameControls() : manager.ShowSetupHabitatControls();
                        }),
                        .Icon = IconTypesV2::Controller,
                        .IsEnabled = isMiniGame || MainMissionExtensions::IsHabitatMission(type)},
                       {texts.Settings(), Stay([&manager] { manager.ShowSettings({}); }), IconTypesV2::Settings}};
    // What touches the mission directly stays inside this check. The handlers copy the shared
    // pointer, so the mission lives as long as its button.
    if (mission) {
        content.Picture = mission->GetThumbnailInfo(ui);
        content.Message = Lines({mission->GetFixedName(ui), mission->GetDescription(ui)});
        content.Buttons.push_back({.Label = texts.Info(),
                                   .OnClick = Stay([mission, &ui] { mission->OpenInfoUIMission(ui); }),
                                   .Icon = IconTypesV2::Info,
                                   .IsEnabled = mission->CanOpenInfoUIMission()});
    }
    content.Buttons.push_back({texts.Exit(), Leave([onExit] { onExit(); }), IconTypesV2::Back});
    return content;
}

// Money

static PlainContent Bank(GameReal& game, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    BubblesBank& bank = game.BubblesBank();
    // Taken once and shared with the handler, so the offer shown is the one that gets bought.
    const auto offer = bank.IAPCurrentLevel();
    PlainContent content{.Message = texts.GetLocalizedString("hints.general.3.bubblesbank"), .IsLive = true};
    content.Lines = {{IconTypesV2::Pig, AsDirectString(ui.UIManager()->BubblesBankPercentageFilled()->Get())},
                     {IconTypesV2::DiamondColored,
                      texts.GetAOfB(bank.CurrentBubblesInDiamonds(), BigInt(bank.MaxBubblesInDiamondsCurrentLevel()))}};
    // The content has either the offer or an Okay button, not both. The purchase gets an empty
    // callback, as nothing here has to follow it.
    if (bank.CanBuy())
        content.Offers = {{offer, Stay([&ui, offer] { offer->BuyWithUIIntegration(ui, {}); })}};
    else
        content.Buttons = {{texts.Okay()}};
    return content;
}

// Progress

// Those that give more room are sold where the room is missing.
PlainContent Skills(GameReal& game, std::optional<ILogicSkillTypes> startAt, const IUIContext& ui) {
    using Groups = ILogicSkillGroupGroups;
    // The place in this array is the tab number, for the headings and the cards alike: a skill of
    // Scientist gets tab 2. A group left out here has no tab, and its skills are skipped below.
    static constexpr Groups groups[] = {Groups::Aquarist, Groups::Investor, Groups::Scientist, Groups::Diver};
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .IsLive = true};
    std::vector<std::shared_ptr<SkillEncapsulation>> all;
    for (SkillBase* const skill : game.Skills().GetAllSkills())
        all.push_back(std::make_shared<SkillEncapsulation>(skill));
    // Ascending by rank; skills of equal rank keep the order of GetAllSkills. One sort serves all
    // tabs, because each card carries its own tab number.
    std::ranges::stable_sort(all, {}, [](const auto& facade) { return facade->DefaultSortingRank(); });
    for (const Groups group : groups) content.Tabs.push_back(texts.GetSkillGroupName(group));
    for (const auto& facade : all) {
        const auto group = std::ranges::find(groups, facade->Group());
        // For a group that isn't listed, find returns the end, which as an index would be 4, one
        // past the last tab.
        if (group == std::end(groups)) continue;
        Entry card = CardOf(facade, &facade->ToSkill(), ui);
        card.Tab = static_cast<size_t>(group - groups);
        card.Details = Lines({texts.GetAOfB(facade->CurrentLevelOneBased(), facade->TotalLevels()),
                              facade->GetDescriptionBasedOnCurrentLevel(ui)});
        // The click comes after this function has returned, so the handler keeps the facade and
        // what Hold gives for the game, instead of a reference to the parameter.
        const auto buy = [held = Hold(&game), facade, &ui] {
            facade->BuyNextLevelWithUIIntegration(*held, ui, {}, true);
        };
        // The order matters: a fully activated skill is settled before its level lock is asked,
        // and the price of the next level is requested only if neither applies. A missing
        // dependency leaves the price in place but disables the button.
        if (facade->GetIsActivatedFully())
            card.Operation = Button{.Label = texts.IAPActivated(), .Icon = IconTypesV2::Confirm, .IsEnabled = false};
        else if (facade->IsLevelLocked())
            card.Operation = WaitsForLevel(*facade, ui);
        else
            card.Operation = Button{.Label = texts.UnlockSkill(),
                                    .OnClick = Stay(buy),
                                    .Value = facade->GetPriceBuyNextLevel(game),
                                    .IsEnabled = facade->IsActivatableDueToDependency()};
        // An empty startAt equals no skill type, so no start is set then. This has to come before
        // the card is moved into the entries.
        if (startAt == facade->SkillType()) {
            content.StartAt = card.Thing;
            content.FirstTab = card.Tab;
        }
        content.Entries.push_back(std::move(card));
    }
    return content;
}

// For those without a picture.
static IconTypesV2 IconOf(kt7::Milestones milestone) {
    using enum kt7::Milestones;
    // A milestone without a case of its own gets the fish, so a new one needs no change here to
    // have an icon.
    switch (milestone) {
    case Personalize: return IconTypesV2::Personalize;
    case Recolor: return IconTypesV2::Color;
    case Lights: return IconTypesV2::Light;
    case Scattered: return IconTypesV2::Scattered;
    case Saltwater: return IconTypesV2::Saltwater;
    case XBreed: return IconTypesV2::XBreed;
    case ShallowHabitat: return IconTypesV2::Habitats;
    case Discoveries: return IconTypesV2::Discover;
    case LevelCap: return IconTypesV2::Crown;
    case Jelly: return IconTypesV2::Jellywater;
    case Shark: return IconTypesV2::CallShark;
    case Piranha: return IconTypesV2::Piranha;
    default: return IconTypesV2::Fish;
    }
}

static PlainContent Milestones(GameReal& game, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .Message = texts.GetLevel(game.Level(), true)};
    for (const Milestone& milestone : MilestonesExtensions::All(game)) {
        // Reaching the level changes only the icon. The button shows the level either way and is
        // disabled, as it has no click.
        const bool isReached = game.HasReachedLevel(milestone.Level());
        Entry card{
            .Name = milestone.Name(), .Picture = milestone.ThumbnailInfo(), .Icon = IconOf(milestone.TheMilestone())};
        card.Operation = Button{.Label = texts.GetLevel(milestone.Level(), true),
                                .Icon = isReached ? IconTypesV2::Confirm : IconTypesV2::Locked,
                                .IsEnabled = false};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

namespace {

// A goal with its progress; what is reached pays.
template <class TGoal>
Entry GoalCard(const std::shared_ptr<TGoal>& goal, const IUIContext& ui) {
    // Works for any goal type that has the calls used here; achievements and daily missions both
    // come through it.
    Entry card{.Name = goal->GetFixedName(ui), .Icon = goal->GetProgressSpecificationV2(ui).IconTypeV2()};
    card.Details =
        Lines({goal->GetDescription(ui),
               AsDirectString(goal->GetProgressSpecificationV2(ui).GetText(ProgressIndicatorV2Versions::Default))});
    // The reward is shown from the start but can be claimed only if the goal was done when the
    // card was built. The handler's shared pointer keeps the goal alive until the click.
    card.Operation = Button{.Label = ui.LidManager()->Reward(),
                            .OnClick = Stay([goal] { static_cast<void>(goal->ClaimRewardAndUpdateState()); }),
                            .Value = goal->GetReward(),
                            .IsGain = true,
                            .IsEnabled = goal->IsDone()};
    return card;
}

} // namespace

static PlainContent Achievements(GameReal& game, const IUIContext& ui) {
    PlainContent content{.Look = PlainLooks::List, .IsLive = true};
    // The cast gives null for a mission of another type, which is then left out.
    for (const auto& mission : MissionEncapsulation::CreateAchievements(*game.Missions()))
        if (const auto goal = std::dynamic_pointer_cast<MissionAchievementEncapsulation>(mission))
            content.Entries.push_back(GoalCard(goal, ui));
    // False sorts before true, so negating IsEnabled puts claimable goals on top: no, yes, no, yes
    // becomes yes, yes, no, no, and each half keeps its order. Operation is dereferenced
    // unchecked, which relies on GoalCard setting it for every card.
    std::ranges::stable_sort(content.Entries, {}, [](const Entry& card) { return !card.Operation->IsEnabled; });
    return content;
}

namespace {

Entry MainMissionCard(const std::shared_ptr<MainMissionEncapsulation>& mission, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    Entry card{
        .Name = mission->GetFixedName(ui), .Picture = mission->GetThumbnailInfo(ui), .Icon = IconTypesV2::Missions};
    const Price reward = mission->GetReward1();
    // Without a real amount as reward, Lines gets a null in place of the second text.
    card.Details = Lines({mission->GetDescription(ui),
                          reward.IsRealAmount() ? AsDirectString(reward.GetText(ui, true, true)) : nullptr});
    // Decides only label and icon. The click opens the mission's info in both cases, so even
    // PlayNow goes through that step.
    const bool isReady = mission->GetAbstractedState().Get() == IMainMissionAbstractedStates::CanBePlayedNow;
    card.Operation =
        Button{isReady ? texts.PlayNow() : texts.Info(), Stay([mission, &ui] { mission->OpenInfoUIMission(ui); }),
               isReady ? IconTypesV2::Play : IconTypesV2::Time};
    return card;
}

// A kind to breed or to find.
template <class TMission>
Entry KindCard(const std::shared_ptr<TMission>& mission, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    Entry card = CardOf(mission, &mission->Kind(), ui);
    // Checked at compile time: a mission type without GetHabitatName still builds, and its details
    // stay as CardOf made them.
    if constexpr (requires { mission->GetHabitatName(ui); }) card.Details = mission->GetHabitatName(ui);
    // Must be set before the operation below, which copies it as its click. The same condition
    // enables that button, so it is disabled when no info can be opened.
    if (mission->CanOpenInfoUIMission()) card.OnInfo = Stay([mission, &ui] { mission->OpenInfoUIMission(ui); });
    // A level lock replaces the whole button, so label and reward below apply to unlocked kinds
    // only. A kind that is done reads Collected but still shows its reward.
    card.Operation = mission->IsLevelLocked() ? WaitsForLevel(*mission, ui)
                                              : Button{.Label = mission->IsDone() ? texts.Collected() : texts.Reward(),
                                                       .OnClick = card.OnInfo,
                                                       .Value = mission->GetReward(),
                                                       .IsGain = true,
                                                       .IsEnabled = mission->CanOpenInfoUIMission()};
    return card;
}

} // namespace

PlainContent Missions(GameReal& game, std::optional<ModalWindowMissionsUITabs> tab, const IUIContext& ui) {
    using Tabs = ModalWindowMissionsUITabs;
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .IsLive = true};
    // The order has to match the values of ModalWindowMissionsUITabs, since FirstTab and each card
    // cast that enum straight to an index. A tab inserted in only one of the two would put cards
    // under the wrong heading.
    for (const MissionTypes type :
         {MissionTypes::Main, MissionTypes::Daily, MissionTypes::Collection, MissionTypes::Discovery})
        content.Tabs.push_back(texts.GetMissionName(type));
    content.FirstTab = static_cast<size_t>(tab.value_or(Tabs::Main));
    // Takes the card by value, so it can set the tab on its own copy and move that into the list.
    const auto add = [&](Tabs of, Entry card) {
        card.Tab = static_cast<size_t>(of);
        content.Entries.push_back(std::move(card));
    };
    // The first cast that succeeds decides the tab, and a mission that matches none of the four is
    // left out. Entries are only appended, so within a tab the order of CreateMissions is kept.
    for (const auto& mission : MissionEncapsulation::CreateMissions(*game.Missions())) {
        if (const auto main = std::dynamic_pointer_cast<MainMissionEncapsulation>(mission))
            add(Tabs::Main, MainMissionCard(main, ui));
        else if (const auto daily = std::dynamic_pointer_cast<MissionDailyEncapsulation>(mission))
            add(Tabs::Daily, GoalCard(daily, ui));
        else if (const auto kind = std::dynamic_pointer_cast<MissionCollectionItemEncapsulation>(mission))
            add(Tabs::Collection, KindCard(kind, ui));
        else if (const auto found = std::dynamic_pointer_cast<MissionDiscoveriesItemEncapsulation>(mission))
            add(Tabs::Discovery, KindCard(found, ui));
    }
    return content;
}

PlainContent OfGame(ModalWindowTypes type, GameBase& game, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    switch (type) {
    case ModalWindowTypes::MainMenu: return MainMenu(game, ui);
    case ModalWindowTypes::Welcome:
        return {.Title = texts.FirstContactHeader(),
                .Message = texts.FirstContactHeader2(),
                .Buttons = {{texts.Okay(), {}, IconTypesV2::Confirm}}};
    case ModalWindowTypes::HabitatControls: return HabitatControls(ui);
    case ModalWindowTypes::MiniGameControls: return MiniGameControls(ui);
    // This case and the next two dereference what AsReal gives, so they need a game that has a
    // GameReal to give; the cases above don't ask for one.
    case ModalWindowTypes::BubblesBank: return Bank(*game.AsReal(), ui);
    case ModalWindowTypes::MissionsAchievements: return Achievements(*game.AsReal(), ui);
    case ModalWindowTypes::Milestones: return Milestones(*game.AsReal(), ui);
    // A type without a case gets a default content instead of an error.
    default: return {};
    }
}

} // namespace kt7::PlainGame
