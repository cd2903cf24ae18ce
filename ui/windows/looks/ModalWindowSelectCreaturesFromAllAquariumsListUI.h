/*
 * Declares a window with a list of tanks and a list of the creatures in the selected one, and the
 * card that shows a tank. Each list has its own filter control and its own ListMemory, and
 * LastPlaces carries both memories from one window to the next.
 */
#pragma once

#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/looks/LookRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

class ModalWindowFullscreenCommonUIV2;

// Joins a tank to the action that its card performs; the constructors are inherited.
class TankChoiceModel final : public ItemModel<EditAquariumEncapsulation> {
public:
    using ItemModel::ItemModel;
    ~TankChoiceModel() override;
};
class TankChoiceUI final : public ItemCardOf<TankChoiceModel> {
public:
    ~TankChoiceUI() override;
    static void Describe(platform::Fields<TankChoiceUI>& fields);

protected:
    void ShowModel(TankChoiceModel& model) override;
};

// Lets the player choose one of his creatures: first the tank, then a creature in it.
class ModalWindowSelectCreaturesFromAllAquariumsListUI final : public ModalWindowUI<SelectCreatureWindow> {
public:
    ~ModalWindowSelectCreaturesFromAllAquariumsListUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> Tanks, Creatures;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater, UIFilterSizeClass;
    static void Describe(platform::Fields<ModalWindowSelectCreaturesFromAllAquariumsListUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override;

private:
    using Tank = EditAquariumEncapsulation;
    using TankPtr = std::shared_ptr<Tank>;
    using Animal = EditCreatureEncapsulation;
    using AnimalPtr = std::shared_ptr<Animal>;
    // The scroll positions of both lists.
    struct LastPlaces final : IWindowSessionData {
        std::shared_ptr<ListMemory<Tank>> Tanks;
        std::shared_ptr<ListMemory<Animal>> Creatures;
    };

    std::vector<TankPtr> AllTanks() const;
    // Also puts the new memory into places_.Tanks, so it is more than a getter.
    std::shared_ptr<ListMemory<Tank>> WaterFilters();
    std::shared_ptr<ItemModelBase> CardOfTank(const TankPtr& tank);
    void ShowCreatures();
    std::vector<AnimalPtr> CreaturesOfTank() const;
    std::shared_ptr<ItemModelBase> CardOfCreature(const AnimalPtr& creature);

    // WaterFilters and ShowCreatures fill one member each; both are null in a window's first
    // moments.
    LastPlaces places_;
    // Its selection determines what creatures_ shows, so it has to be set first.
    WindowList<Tank> tanks_;
    WindowList<Animal> creatures_;
};

} // namespace kt7
