/*
 * Describes modal windows as small records: each holds what its window is opened with and offers
 * the same two things, Type and Plain. Type names the window, as a static constant where the
 * record stands for one window and as a method where the answer depends on its data. Plain turns
 * that data into the PlainContent to show, given the UI context. Nearly all game objects are held
 * through shared pointers, so a record keeps them alive and sees their later changes, while plain
 * values stay as they were at opening. Two templates serve the windows that differ only in their
 * type.
 */
#pragma once

#include "contracts/items/CatchCreature.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowUseCases.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/manager/PlainGame.h"
#include "ui/manager/PlainLists.h"
#include "ui/manager/PlainMissions.h"
#include "ui/windows/PlainContent.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// What each window is opened with.
namespace kt7 {

// Names are enough here, because the records hold these classes through pointers or pass them by
// reference. Code that uses their members needs the full headers.
class Aquarium;
class ContainerBase;
class CreatureCollectionMission;
class CreaturePrototype;
class Decoration;
class DecorationPrototype;
class DecorationPrototypeVariantInformation;
class EditAquariumEncapsulation;
class EditCreatureEncapsulation;
class EditDecorationEncapsulation;
class EditHabitatEncapsulation;
class EditNurseryEncapsulation;
class GameBase;
class Habitat;
class IShopPurchaseEncapsulation;
class MainMissionEncapsulation;
class Storage;
class StorageItemEncapsulation;
class StickerPack;
class StickerPrototype;
// Giving the underlying type makes these enums complete without their values, which std::optional
// and members held by value need. It must match the type in the full definition.
enum class ILogicHabitatPrototypeHabitatAbstractedTypes : int32_t;
enum class ILogicSkillTypes : int32_t;
enum class IndividualWaterTypes : int32_t;
enum class MultipleWaterTypes : int32_t;
template <class T>
class IFilter;

namespace PlainLab {
struct Cross;
struct Recoloring;
struct Stickering;
} // namespace PlainLab

// Questions and messages, also with a price, a toggle or a value that is waited for
struct DialogWindow {
    // Starts as a text-only window; whoever opens another kind of dialog sets Kind together with
    // the matching Content.
    ModalWindowTypes Kind = ModalWindowTypes::TextOnlyPartialScreen;
    PlainContent Content;
    ModalWindowTypes Type() const { return Kind; }
    // The content is ready before the window opens, so the context is unused and a copy is
    // returned.
    PlainContent Plain(const IUIContext&) const { return Content; }
};

// Windows of the whole game
template <ModalWindowTypes TType>
struct GameWindow {
    // Comes from the template argument, so the aliases below are distinct C++ types even though
    // their data is the same.
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<GameBase> Game;
    // Game is dereferenced without a check, so it must be set before Plain is called.
    PlainContent Plain(const IUIContext& uiContext) const { return PlainGame::OfGame(Type, *Game, uiContext); }
};
using MainMenuWindow = GameWindow<ModalWindowTypes::MainMenu>;
using WelcomeWindow = GameWindow<ModalWindowTypes::Welcome>;
using HabitatControlsWindow = GameWindow<ModalWindowTypes::HabitatControls>;
using MiniGameControlsWindow = GameWindow<ModalWindowTypes::MiniGameControls>;
using ExchangeWindow = GameWindow<ModalWindowTypes::Exchange>;
using BubblesBankWindow = GameWindow<ModalWindowTypes::BubblesBank>;
using AchievementsWindow = GameWindow<ModalWindowTypes::MissionsAchievements>;
using MilestonesWindow = GameWindow<ModalWindowTypes::Milestones>;
using LabWindow = GameWindow<ModalWindowTypes::Lab>;

struct PauseWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<MainMissionEncapsulation> Mission; // none: a dive without one
    Action<> OnExit;
    // Worked out on each call: with a Mission it is PauseMission, with a null one PauseStandard. A
    // change of Mission therefore also changes the window type.
    ModalWindowTypes Type() const { return Mission ? ModalWindowTypes::PauseMission : ModalWindowTypes::PauseStandard; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SettingsWindow {
    static constexpr auto Type = ModalWindowTypes::Settings;
    std::shared_ptr<GameBase> Game;
    // Shared rather than held by value: copies of the record see the same tab, and since const
    // does not reach through the pointer, it can be changed even from a const method.
    std::shared_ptr<ModalWindowSettingsUITabs> Tab; // the present one
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SocialWindow {
    static constexpr auto Type = ModalWindowTypes::Social;
    std::shared_ptr<GameBase> Game;
    // Shared for the same reason as the tab of SettingsWindow: the text outlives one call of Plain
    // and is common to all copies of the record.
    std::shared_ptr<std::string> Code; // of a tank to visit
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct ShopWindow {
    static constexpr auto Type = ModalWindowTypes::Shop;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IShopPurchaseEncapsulation> ToScrollTo; // may be none
    PlainContent Plain(const IUIContext& uiContext) const;
};
// The packs that make up for a missing amount: 1 to 3
struct ShopSimpleWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<const IString> Message;
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> Packs;
    ModalWindowTypes Type() const {
        // One pack gives ShopSimple, two or three give ShopSimpleSeveral. An empty list would also
        // count as ShopSimple, because 0 is less than 2.
        return Packs.size() < 2 ? ModalWindowTypes::ShopSimple : ModalWindowTypes::ShopSimpleSeveral;
    }
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Progress
struct MissionsWindow {
    static constexpr auto Type = ModalWindowTypes::Missions;
    std::shared_ptr<GameBase> Game;
    // May be empty when no tab is asked for. Unlike the tab of SettingsWindow, this value belongs
    // to the record alone, so changing it in one copy leaves the others as they are.
    std::optional<ModalWindowMissionsUITabs> Tab;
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
    // Has no default, so the opener must name the window type. The same goes for the other records
    // below whose Kind is a ModalWindowTypes.
    ModalWindowTypes Kind;
    std::shared_ptr<MainMissionEncapsulation> Mission;
    bool IsRunning = false;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct MissionEndWindow {
    ModalWindowTypes Kind;
    // Held by value, so the full definition of EndOfRun is needed and a forward declaration would
    // not do.
    PlainMissions::EndOfRun Run;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct CaughtWindow { // outside missions
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    // The result is a value of its own in this record, next to the shared Game, so another catch
    // does not replace it.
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
    // These amounts and Seconds start at zero, and nothing in the record works them out from Game:
    // the opener fills them in.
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

// Where creatures are changed
struct BreedLabWindow {
    static constexpr auto Type = ModalWindowTypes::BreedLab;
    std::shared_ptr<GameBase> Game;
    // The state lies behind the pointer, so copies of the record work on one and the same cross,
    // and a change made between two calls of Plain is there for the second. RecolorWindow and
    // PersonalizeWindow hold their State in the same way.
    std::shared_ptr<PlainLab::Cross> Cross;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct RecolorWindow {
    static constexpr auto Type = ModalWindowTypes::RecolorCreature;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<PlainLab::Recoloring> State;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct PersonalizeWindow {
    static constexpr auto Type = ModalWindowTypes::PersonalizeCreature;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<PlainLab::Stickering> State;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Overviews lead into the places that they list
struct AquariumListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedAquariumList;
    std::shared_ptr<GameBase> Game;
    // The window type is DetailedAquariumList either way, so this flag alone tells the two lists
    // apart; code that looks only at Type can't.
    bool Nurseries = false;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct HabitatListWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedHabitatList;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Habitat> InitialSelection; // may be none
    // Empty means that no abstracted type is given, which an enum value by itself could not
    // express.
    std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> AbstractedType;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddAquariumWindow {
    static constexpr auto Type = ModalWindowTypes::AddAquarium;
    std::shared_ptr<GameBase> Game;
    // Receives a shared pointer rather than a reference, so the receiver can keep what was bought
    // after the window and its record are gone.
    Action<std::shared_ptr<EditAquariumEncapsulation>> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddNurseryWindow {
    static constexpr auto Type = ModalWindowTypes::AddNursery;
    std::shared_ptr<GameBase> Game;
    // May be empty, as a nursery can be asked for without naming a water type.
    std::optional<IndividualWaterTypes> WaterType;
    Action<std::shared_ptr<EditNurseryEncapsulation>> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct AddDeepHabitatWindow {
    static constexpr auto Type = ModalWindowTypes::AddDeepHabitat;
    std::shared_ptr<GameBase> Game;
    Action<std::shared_ptr<EditHabitatEncapsulation>> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectContainerWindow {
    static constexpr auto Type = ModalWindowTypes::SelectAquariumOrHabitatList;
    std::shared_ptr<GameBase> Game;
    SelectAquariumOrHabitat Choice;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// What others may visit
struct PublishWindow {
    static constexpr auto Type = ModalWindowTypes::PublishAquariums;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Aquarium> InitialSelection; // may be none
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct PublicationWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedPublishedAquariumInfo;
    // This member takes the name of the class Aquarium inside the struct. Code here that means the
    // class has to write kt7::Aquarium.
    std::shared_ptr<EditAquariumEncapsulation> Aquarium;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Windows of one container
template <ModalWindowTypes TType>
struct ContainerWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    // Passed on for every container window, whatever its type, so it stays 0 where no layer
    // matters.
    int32_t Index = 0; // of the layer, for what lies on the ground
    PlainContent Plain(const IUIContext& uiContext) const {
        // Container is dereferenced without a check and must be set. The type goes along because
        // one function makes the content for all the aliases below.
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
using BuyCreatureInHabitatWindow = ContainerWindow<ModalWindowTypes::BuyCreatureDeepHabitat>;
using BuyDecorationWindow = ContainerWindow<ModalWindowTypes::BuyDecoration>;
using BuyBackgroundWindow = ContainerWindow<ModalWindowTypes::BuyBackground>;
using BuyLightWindow = ContainerWindow<ModalWindowTypes::BuyLight>;
using BuyGravelWindow = ContainerWindow<ModalWindowTypes::BuyGravel>;
using BuyScatteredWindow = ContainerWindow<ModalWindowTypes::BuyScattered>;

// One thing among all that the window pages through
template <class T>
struct Pages {
    std::vector<std::shared_ptr<T>> All;
    // The position is shared, so copies of a window record page together: if one moves from 0 to
    // 1, Current gives the second item in the others too.
    std::shared_ptr<size_t> Now;

    // As this is the sole constructor besides copying and moving, a window that holds Pages can't
    // be created without a current item and a list.
    Pages(const std::shared_ptr<T>& current, std::vector<std::shared_ptr<T>> all);
    // There is no range check: All must not be empty and *Now must stay below All.size(). With
    // three items, 0 to 2 are valid. The reference points into All, so it ends with this object or
    // when the list changes.
    const std::shared_ptr<T>& Current() const { return All[*Now]; }
    void AddTo(PlainContent& content) const; // the ways to the others
};
struct CreatureInfoWindow {
    std::shared_ptr<ContainerBase> Container;
    Pages<EditCreatureEncapsulation> Creatures;
    // Has no default: the opener says what the window is used for. Type is a method here, not a
    // constant as in DecorationInfoWindow.
    ModalWindowCreatureInfoUseCases UseCase;
    ModalWindowTypes Type() const;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct DecorationInfoWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    std::shared_ptr<ContainerBase> Container;
    Pages<EditDecorationEncapsulation> Decorations;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct StorageItemInfoWindow {
    ModalWindowTypes Kind;
    // The kt7:: is needed because the member has the same name as its class; without it the name
    // would change its meaning within the struct.
    std::shared_ptr<kt7::Storage> Storage;
    Pages<StorageItemEncapsulation> Items;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
// A kind; for a collection also its mission
struct CreatureKindWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<CreaturePrototype> Creature;
    // Not owned: the mission must live at least as long as this record is used. Null if the kind
    // is shown without a collection.
    CreatureCollectionMission* Mission = nullptr;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct DecorationKindWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationPrototypeInfo;
    std::shared_ptr<DecorationPrototype> Kind;
    // Qualified with kt7:: for the same reason as Storage above.
    std::shared_ptr<kt7::Decoration> Decoration; // of that kind; none: the kind in general
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Choices. The function answers whether the window closes.
struct SelectCreatureKindWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturePrototype;
    std::vector<std::shared_ptr<CreaturePrototype>> Kinds;
    std::shared_ptr<CreaturePrototype> Initial, Exclusion; // may be none
    // Gets a reference, so there is always a kind to answer for, but no share in its ownership.
    // True and false are both normal answers.
    Func<bool, CreaturePrototype&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectCreatureWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturesFromAllAquariumsList;
    std::vector<std::shared_ptr<Aquarium>> Aquariums;
    std::shared_ptr<Aquarium> InitialAquarium;
    std::shared_ptr<Creature> InitialCreature; // may be none
    // The filter judges the Edit wrapper of a creature, whereas OnSelect receives the Aquarium and
    // the Creature themselves.
    std::shared_ptr<const IFilter<EditCreatureEncapsulation>> Available;
    MultipleWaterTypes Supported;
    Func<bool, Aquarium&, Creature&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectVariantWindow {
    std::shared_ptr<DecorationPrototype> Kind;
    std::vector<std::shared_ptr<DecorationPrototypeVariantInformation>> Variants;
    Func<bool, const DecorationPrototypeVariantInformation&> OnSelect;
    ModalWindowTypes Type() const {
        // Only a single variant gets the window type of its own; three variants, and also an empty
        // list, give the general one. ShopSimpleWindow differs here, as it counts an empty list
        // with the single pack.
        return Variants.size() == 1 ? ModalWindowTypes::SelectDecorationPrototypeVariant1
                                    : ModalWindowTypes::SelectDecorationPrototypeVariant;
    }
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectStickerWindow {
    static constexpr auto Type = ModalWindowTypes::SelectStickerPrototype;
    std::shared_ptr<GameBase> Game;
    // Not owned, and null unless the opener names a sticker.
    StickerPrototype* Exclusion = nullptr;
    Func<bool, StickerPrototype&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct StickerPackWindow {
    static constexpr auto Type = ModalWindowTypes::StickerPackContents;
    std::shared_ptr<GameBase> Game; // which keeps the pack
    // A plain pointer without a default: it must be set, and it is valid only as long as Game
    // holds on to the pack.
    StickerPack* Pack;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectColorWindow {
    static constexpr auto Type = ModalWindowTypes::SelectColor;
    std::shared_ptr<platform::Color> Color; // the present one
    ModalWindowSelectColorOptions Option;
    // The answer comes as a Color32, while the present color above is a platform::Color, so a
    // receiver that stores the choice there has to convert it.
    Func<bool, platform::Color32> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};
struct SelectColorFromSetWindow {
    static constexpr auto Type = ModalWindowTypes::SelectColorFromSet;
    // Both lists are the record's own copies, so later changes to the lists they were made from
    // don't reach the window.
    std::vector<platform::Color32> Available, Disabled;
    platform::Color32 Initial;
    Func<bool, platform::Color32> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};

} // namespace kt7
