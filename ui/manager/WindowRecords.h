#pragma once

#include "contracts/items/CatchCreature.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowUseCases.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/manager/PlainLists.h"
#include "ui/windows/PlainWindow.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

// What each window is opened with.
namespace kt7 {

class Aquarium;
class ContainerBase;
class EditAquariumEncapsulation;
class EditCreatureEncapsulation;
class EditDecorationEncapsulation;
class EditHabitatEncapsulation;
class EditNurseryEncapsulation;
class IContainerWithCreatures;
class IContainerWithDecorations;
class MainMissionEncapsulation;
class Creature;
class CreaturePrototype;
class Decoration;
class DecorationPrototype;
class DecorationPrototypeVariantInformation;
class GameBase;
class GameReal;
class Habitat;
class IMainMission;
class IShopPurchaseEncapsulation;
class LevelMission;
class Storage;
enum class Currencies : uint8_t;
enum class ILogicSkillTypes : int32_t;
enum class IndividualWaterTypes : int32_t;

// Questions and messages, also with a price, a toggle or a value that is waited for
struct DialogWindow {
    ModalWindowTypes Kind = ModalWindowTypes::TextOnlyPartialScreen;
    PlainContent Content;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext&) const { return Content; }
};

// Windows of the whole game
template <ModalWindowTypes TType>
struct GameWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<GameBase> Game;
};
using WelcomeWindow = GameWindow<ModalWindowTypes::Welcome>;
using PauseWindow = GameWindow<ModalWindowTypes::PauseStandard>;
using HabitatControlsWindow = GameWindow<ModalWindowTypes::HabitatControls>;
using MiniGameControlsWindow = GameWindow<ModalWindowTypes::MiniGameControls>;
using LabWindow = GameWindow<ModalWindowTypes::Lab>;
using BreedLabWindow = GameWindow<ModalWindowTypes::BreedLab>;
using MilestonesWindow = GameWindow<ModalWindowTypes::Milestones>;
using SocialWindow = GameWindow<ModalWindowTypes::Social>;

struct MainMenuWindow {
    static constexpr auto Type = ModalWindowTypes::MainMenu;
    std::shared_ptr<GameBase> Game;
    PlainContent Plain(const IUIContext& uiContext) const; // a way to everything
};
struct SettingsWindow {
    static constexpr auto Type = ModalWindowTypes::Settings;
    std::shared_ptr<GameBase> Game;
    std::optional<ModalWindowSettingsUITabs> Tab;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct ExchangeWindow {
    static constexpr auto Type = ModalWindowTypes::Exchange;
    std::shared_ptr<GameBase> Game;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct BubblesBankWindow {
    static constexpr auto Type = ModalWindowTypes::BubblesBank;
    std::shared_ptr<GameBase> Game;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct MissionsWindow {
    static constexpr auto Type = ModalWindowTypes::Missions;
    std::shared_ptr<GameBase> Game;
    std::optional<ModalWindowMissionsUITabs> Tab;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AchievementsWindow {
    static constexpr auto Type = ModalWindowTypes::MissionsAchievements;
    std::shared_ptr<GameBase> Game;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SkillsWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedSkillList;
    std::shared_ptr<GameBase> Game;
    std::optional<ILogicSkillTypes> Highlighted;
    PlainContent Plain(const IUIContext& uiContext) const;
};
// Before a dive or a game: what it asks for. After it: how it went.
struct MissionStartWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<MainMissionEncapsulation> Mission;
    bool IsRunning = false;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct MissionEndWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<MainMissionEncapsulation> Mission;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct CaughtWindow { // outside missions
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    CatchCreatureResult Caught;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct LevelUpWindow {
    static constexpr auto Type = ModalWindowTypes::LevelUp;
    std::shared_ptr<GameBase> Game;
    int32_t Level = 0;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct OfflineEarningsWindow {
    static constexpr auto Type = ModalWindowTypes::OfflineEarnings;
    std::shared_ptr<GameBase> Game;
    int32_t Coins = 0, GamePoints = 0;
    double Seconds = 0;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct DailyRewardWindow {
    static constexpr auto Type = ModalWindowTypes::DailyReward;
    std::shared_ptr<GameBase> Game;
    SimpleMonetaryValueStructBased Reward, AdditionalReward;
    int32_t DaysPlayed = 0;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct ShopWindow {
    static constexpr auto Type = ModalWindowTypes::Shop;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IShopPurchaseEncapsulation> ToScrollTo; // may be none
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct ShopSimpleWindow {
    static constexpr auto Type = ModalWindowTypes::ShopSimple;
    std::shared_ptr<GameBase> Game;
    SimpleMonetaryValueStructBased Missing;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Overviews lead into the places that they list
struct AquariumListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedAquariumList;
    std::shared_ptr<GameBase> Game;
    bool Nurseries = false;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct HabitatListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedHabitatList;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Habitat> InitialSelection;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddAquariumWindow {
    static constexpr auto Type = ModalWindowTypes::AddAquarium;
    std::shared_ptr<GameBase> Game;
    Action<std::shared_ptr<EditAquariumEncapsulation>> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddNurseryWindow {
    static constexpr auto Type = ModalWindowTypes::AddNursery;
    std::shared_ptr<GameBase> Game;
    std::optional<IndividualWaterTypes> WaterType;
    Action<std::shared_ptr<EditNurseryEncapsulation>> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddDeepHabitatWindow {
    static constexpr auto Type = ModalWindowTypes::AddDeepHabitat;
    std::shared_ptr<GameBase> Game;
    Action<std::shared_ptr<EditHabitatEncapsulation>> OnBought;
};
struct SelectContainerWindow {
    static constexpr auto Type = ModalWindowTypes::SelectAquariumOrHabitatList;
    std::shared_ptr<GameBase> Game;
    SelectAquariumOrHabitat Choice;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Windows of one container
template <ModalWindowTypes TType>
struct ContainerWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    int32_t Index = 0; // of the layer, for what lies on the ground
    PlainContent Plain(const IUIContext& uiContext) const {
        return PlainLists::OfContainer(Type, *Container, Index, uiContext);
    }
};
using TimeWarpWindow = ContainerWindow<ModalWindowTypes::TimeWarp>;
using AquariumInfoWindow = ContainerWindow<ModalWindowTypes::DetailedAquariumInfo>;
using CreaturesInAquariumWindow = ContainerWindow<ModalWindowTypes::CreaturesInAquarium>;
using CreaturesInHabitatWindow = ContainerWindow<ModalWindowTypes::CreaturesInHabitat>;
using CreaturesInNurseryWindow = ContainerWindow<ModalWindowTypes::CreaturesInNursery>;
using ItemsInStorageWindow = ContainerWindow<ModalWindowTypes::ItemsInStorage>;
using DecorationsWindow = ContainerWindow<ModalWindowTypes::DecorationsInAquarium>;
using EquipmentFiltersWindow = ContainerWindow<ModalWindowTypes::EquipmentFilters>;
using BuyCreatureWindow = ContainerWindow<ModalWindowTypes::BuyCreatureAquarium>;
using BuyDecorationWindow = ContainerWindow<ModalWindowTypes::BuyDecoration>;
using BuyBackgroundWindow = ContainerWindow<ModalWindowTypes::BuyBackground>;
using BuyLightWindow = ContainerWindow<ModalWindowTypes::BuyLight>;
using BuyGravelWindow = ContainerWindow<ModalWindowTypes::BuyGravel>;
using BuyScatteredWindow = ContainerWindow<ModalWindowTypes::BuyScattered>;

// One thing of a container, among all that the window pages through
struct CreatureInfoWindow {
    std::shared_ptr<ContainerBase> Container;
    std::shared_ptr<EditCreatureEncapsulation> Current;
    std::vector<std::shared_ptr<EditCreatureEncapsulation>> All;
    ModalWindowCreatureInfoUseCases UseCase;
    ModalWindowTypes Type() const;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct DecorationInfoWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    std::shared_ptr<ContainerBase> Container;
    std::shared_ptr<EditDecorationEncapsulation> Current;
    std::vector<std::shared_ptr<EditDecorationEncapsulation>> All;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Choices. The function answers whether the window closes.
struct SelectCreatureKindWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturePrototype;
    std::vector<std::shared_ptr<CreaturePrototype>> Kinds;
    std::shared_ptr<CreaturePrototype> Initial, Exclusion; // may be none
    Func<bool, CreaturePrototype&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectVariantWindow {
    static constexpr auto Type = ModalWindowTypes::SelectDecorationPrototypeVariant;
    std::shared_ptr<DecorationPrototype> Kind;
    std::vector<std::shared_ptr<DecorationPrototypeVariantInformation>> Variants;
    Func<bool, const DecorationPrototypeVariantInformation&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};

} // namespace kt7
