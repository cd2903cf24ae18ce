/*
 * Declares the window of the main menu, which pairs a fixed set of tile buttons with small texts
 * and lock signs. ShowTiles fills the tiles, while Refresh and the methods below it are there for
 * the texts that depend on the state of the game. The operations and observables behind the
 * widgets are members, so they last from one call to the next.
 */
#pragma once

#include "core/observables/IObservableObject.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/menu/MenuRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

// Declarations are enough here, since the window refers to these widgets only through references.
class ButtonReplacementV2;
class ExtendedImageAndTextV2;
class ExtendedTextV2;
class ModalWindowFullscreenCommonUIV2;

class ModalWindowMainMenuUI final : public ModalWindowUI<MainMenuWindow> {
public:
    using Tile = platform::Ref<ButtonReplacementV2>;
    using Badge = platform::Ref<ExtendedTextV2>;
    using Lock = platform::Ref<platform::SceneObject>;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    Tile ButtonAquariums, ButtonMissions, ButtonHabitats, ButtonNursery, ButtonLab, ButtonShop, ButtonAchievements,
        ButtonSkills, ButtonStorage, ButtonNeighbors, ButtonSettings;
    platform::Ref<ExtendedImageAndTextV2> ExtendedImageAndTextSkillPoints;
    Badge TextFeedingOtWaterChangeInAquariums, TextJuvenilesInNurseries, TextMissionsClaimable,
        TextAchievementsClaimable, TextShopSales;
    Badge TextTanksAreEmpty;         // tells a beginner without fish where to get some
    Lock HabitatsOpenAt, LabOpensAt; // signs with the level that unlocks the tile

    static void Describe(platform::Fields<ModalWindowMainMenuUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnFullyShown() override;
    void OnTopmostAgain() override;
    BackKeyHandlerResults OnBackKeyPressed() override;
    Text Header() override { return nullptr; }
    WindowMovements Movement() const override { return WindowMovements::None; }
    bool SeesScene() const override { return true; }

private:
    void ShowTiles();
    void Refresh();
    // The counter is a plain function pointer, so it can't capture anything and has to get its
    // number from the game it is given.
    void Count(Badge& badge, int (*count)(GameBase&));
    void ShowSkillPoints();
    void ShowSales();
    void ShowEmptyTanks();

    std::vector<Operation> operations_; // of the tiles, in their order
    bool isLocked_ = false;             // whether any tile was locked when they were last shown
    // Shared ownership keeps the observed values alive at least as long as the window holds them.
    std::vector<std::shared_ptr<IObservableObject<int>>> counts_;
    std::shared_ptr<IObservableObject<bool>> tanksAreEmpty_;
};

} // namespace kt7
