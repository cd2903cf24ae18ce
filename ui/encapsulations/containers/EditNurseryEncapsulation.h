/*
 * Declares the facade for a single nursery, built on the base it shares with aquariums so that one
 * window can list both. The static functions answer for the player's nurseries as a whole, the
 * others for the one held here. Actions take the Nurseries collection where they change it and
 * report success through a callback, because a dialog may come in between.
 */
#pragma once

#include "contracts/creatures/MaturityStates.h"
#include "ui/encapsulations/containers/EditContainerEncapsulation.h"

namespace kt7 {

class GameBase;
class IContainerWithCreatures;
class Nurseries;
enum class MoveFromResults : int32_t;
enum class MoveToResults : int32_t;
// Declaring the template is enough to name it as a return type; code that calls
// GetCreationParameters needs the full definition.
template <class TContainer, class TCreationData>
class ContainerCreationParameters;
struct NurseryCreationData;

class EditNurseryEncapsulation final : public EditNurseryOrAquariumEncapsulation {
public:
    using Callback = Action<std::shared_ptr<EditNurseryEncapsulation>>;

    explicit EditNurseryEncapsulation(std::shared_ptr<Nursery> nursery);
    ~EditNurseryEncapsulation() override;

    static bool CanAddNursery(Nurseries& nurseries);
    static void AddNewNurseryWithUIIntegration(const IUIContext& ui, const Callback& onAdded);
    static bool CanIncreaseCount(Nurseries& nurseries); // nothing calls it so far
    static void IncreaseCountWithUIIntegration(const IUIContext& ui, Nurseries& nurseries, const Action<>& onIncreased);
    // Covers the nurseries of the whole game, while the overload that takes an IUIContext covers
    // this nursery only. The type of the argument selects between them.
    static std::shared_ptr<IObservableObject<MaturityStatesAmounts>>
    GetNewMaturityStateAmountsObservable(GameBase& game);

    Nursery* ToNursery() const override { return nursery_.get(); }
    void ResetWaterType(IndividualWaterTypes waterType) override;
    void ShowCreaturesUI(const IUIContext& ui) override;
    int MaxSlotCount();
    int UsedSlotCount();
    MaturityStatesAmounts GetMaturityStateAmounts();
    std::shared_ptr<IObservableObject<MaturityStatesAmounts>>
    GetNewMaturityStateAmountsObservable(const IUIContext& ui);
    // Nothing calls it so far.
    ContainerCreationParameters<Nursery, NurseryCreationData> GetCreationParameters();

    Price GetPriceBuy(Nurseries& nurseries);
    Price GetPriceSell(Nurseries& nurseries); // nothing calls it so far
    // May return before anything is bought, as a question about the water can come first. Code
    // that depends on the purchase belongs in onSuccess.
    void AddToWithUIIntegration(Nurseries& nurseries, const IUIContext& ui, const Callback& onSuccess);
    bool CanRemoveFrom(Nurseries& nurseries);
    void RemoveFromWithUIIntegration(Nurseries& nurseries, const IUIContext& ui, const Callback& onSuccess);
    bool CanMoveLeft(Nurseries& nurseries);
    void MoveLeftWithUIIntegration(Nurseries& nurseries, const IUIContext& ui, const Callback& onSuccess);
    bool CanMoveRight(Nurseries& nurseries);
    void MoveRightWithUIIntegration(Nurseries& nurseries, const IUIContext& ui, const Callback& onSuccess);

    // Callers use this to decide whether to offer the move, as MoveAllCreaturesWithUIIntegration
    // doesn't stop by itself when the answer is false.
    bool CanMoveAll();
    // `onMoved` gets how many creatures were moved and how many couldn't be, not counting eggs.
    void MoveAllCreaturesWithUIIntegration(const IUIContext& ui, const Action<int, int>& onMoved);

private:
    std::shared_ptr<Nursery> nursery_;
};

} // namespace kt7
