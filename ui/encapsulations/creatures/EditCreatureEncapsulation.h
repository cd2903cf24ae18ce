/*
 * Declares the object through which windows show a single creature and act on it. Many actions
 * follow one pattern: a function starting with Can tells whether the action is possible, a price
 * function tells what it costs, and a function ending in WithUIIntegration starts it and takes a
 * callback. The creature is shared and held for the lifetime of the object, whereas containers are
 * not stored and have to be passed to the calls that need them. Functions that depend on the
 * individual creature replace those of the prototype class, so code that knows just the base class
 * still gets the creature's own data.
 */
#pragma once

#include "contracts/windows/WindowUseCases.h"
#include "game/creatures/Creature.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

namespace kt7 {

// Declarations are enough for these types because the header merely uses them in pointers,
// references and function signatures. Code that calls such a function needs the full definition of
// what it returns.
class IContainerWithCreatures;
class IInputFieldEncapsulationV2Callbacks;
class IToggleEncapsulationV2Callbacks;
struct ButtonReplacementV2Callbacks;
// An enum can be declared ahead like this because its underlying type is given. It must stay the
// same as in the definition, or the code does not compile.
enum class InstantGrowResults : int32_t;
enum class LockResults : int32_t;

// Facade of a single creature. Without a creature, functions such as GetThumbnailInfo must not be called.
class EditCreatureEncapsulation final : public CreaturePrototypeEncapsulation, public virtual IGivenNamed {
public:
    using UseCases = ModalWindowCreatureInfoUseCases;
    using Price = SimpleMonetaryValueStructBased;
    using PlacementData = Creature::PlacementData;
    using All = std::vector<std::shared_ptr<EditCreatureEncapsulation>>;

    // `useCase` is passed on to the window that OpenInfoUI opens.
    explicit EditCreatureEncapsulation(std::shared_ptr<Creature> creatureOrNone, UseCases useCase = UseCases::Standard);
    ~EditCreatureEncapsulation() override;

    // The static functions take the container as a pointer because a window may have none. The two
    // checks answer false for null.
    static bool CanSellAllIn(IContainerWithCreatures* container);
    static void SellAllInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                           const Action<Price>& onSold);
    static bool CanAddTo(IContainerWithCreatures* container);
    static void AddToWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui);

    // The pointer does not own the creature and is null without one. Do not keep it longer than
    // something that shares ownership.
    Creature* ToCreature() const { return creature_.get(); }

    // This and LockState dereference the creature without a test, so they need one.
    IAttributed& Attributed() override { return *creature_; }
    IObservableObject<LockStates>& LockState() { return creature_->LockState(); }
    ILogicMaturityStatedNurserySuitabilities NurserySuitability();
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    ScreenPosition GetScreenPosition(); // nothing calls it so far
    Text GetSize(const IUIContext& ui);
    // The listener has to be handed to UnlistenForVirtualSizeChange later, as destroying this
    // object does not end the subscription.
    void ListenForVirtualSizeChange(const Action<>& listener, bool invokeNow);
    void UnlistenForVirtualSizeChange(const Action<>& listener);
    // Matches the test in OpenInfoUIPrototype, which does nothing without a creature. Keep the two
    // in step, or a window would offer a button without effect.
    bool CanOpenInfoUIPrototype() override { return creature_ != nullptr; }
    void OpenInfoUIPrototype(const IUIContext& ui) override;
    // Opens the info window, in which the player can page through `all`.
    void OpenInfoUI(IContainerWithCreatures& container, const All& all, const IUIContext& ui);

    std::string GivenName() const override;
    // Needs a creature because it returns a reference. GivenName and GetGivenNameObservable also
    // work without one.
    IObservableObject<std::string>& GivenNameObservable() override { return creature_->GivenNameObservable(); }
    IObservableObject<std::string>* GetGivenNameObservable(); // null without a creature; nothing calls it so far
    IGivenNameManagerGivenNameTypes GivenNameType() const override;
    std::shared_ptr<IInputFieldEncapsulationV2Callbacks>
    GetGivenNameEncapsulationV2Callbacks(const IUIContext& ui, IContainerWithCreatures& container);
    // Decides about renaming as a whole, not just about random names: the input field callbacks
    // receive its answer too.
    bool CanRandomName(IContainerWithCreatures& container);
    void SetNewRandomName(IContainerWithCreatures& container, const IUIContext& ui);
    // Apart from tests, nothing calls the next two so far.
    Result<LockResults> CanRequestLockState(IContainerWithCreatures& container, LockStates lockState);
    Result<LockResults> RequestLockState(IContainerWithCreatures& container, LockStates lockState);
    // Unlike the two functions above, this one ignores the container and connects the toggle to
    // the creature directly.
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetNewToggleEncapsulationV2CallbacksLockState(IContainerWithCreatures& container);

    // Selling takes the container by reference, so one must exist. Growing, recolouring and
    // stickers take a pointer.
    SellResults CanSellIn(IContainerWithCreatures& container);
    Price GetPriceSellIn(bool considerSkills, IContainerWithCreatures& container);
    void SellInWithUIIntegration(IContainerWithCreatures& container, const IUIContext& ui,
                                 const Action<Price>& onSold); // gets the price that was paid
    InstantGrowResults CanInstantGrowIn(IContainerWithCreatures* container);
    Price GetPriceInstantGrowIn(IContainerWithCreatures* container, bool considerSkills);
    void InstantGrowInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                        const Action<>& onGrown);
    // Breeding takes no container, unlike selling and growing.
    BreedResults CanBreed();
    // Overrides the price of the prototype class, so a call through a base reference arrives here.
    Price GetPriceBreed(bool considerSkills) override;
    void BreedWithUIIntegration(const IUIContext& ui, const Action<>& onBred);
    int CountInNurseriesWhileItRests(); // creatures in all nurseries; 0 if this one isn't resting after breeding
    // Returns a button that leads to the nurseries and shows `count`.
    static ButtonReplacementV2Callbacks NurseriesButton(int count, const IUIContext& ui);

    // Takes no colours, so it can be asked before the player has chosen some. CanRecolorIn takes
    // the concrete choice.
    RecolorResults CanRecolorAtAllIn(IContainerWithCreatures* container);
    RecolorResults CanRecolorIn(IContainerWithCreatures* container, const RecolorSpecifications& specifications,
                                IRecolorableOptions option);
    RecolorResults CanResetColorIn(IContainerWithCreatures* container);
    Price GetPriceRecolor(IRecolorableOptions option, const RecolorSpecifications& specifications);
    // Ask this before calling GetRandomRecolorSpecifications.
    bool CanGetRandomRecolorSpecifications();
    RecolorSpecifications GetRandomRecolorSpecifications();
    void RecolorInWithUIIntegration(IContainerWithCreatures* container, const RecolorSpecifications& specifications,
                                    IRecolorableOptions option, const IUIContext& ui, const Action<>& onRecolored);
    void ResetColorInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                       const Action<>& onReset);

    // Takes neither sticker nor position, so it can be asked before the player has picked them.
    // CanPlaceStickerIn takes both.
    PersonalizeResults CanPlaceStickerAtAllIn(IContainerWithCreatures* container);
    PersonalizeResults CanPlaceStickerIn(IContainerWithCreatures* container, const PlacementData* placementData,
                                         StickerPrototype* sticker, IPersonalizableOptions option);
    PersonalizeResults CanResetStickersIn(IContainerWithCreatures* container);
    Price GetPricePlaceSticker(const PlacementData* placementData, StickerPrototype* sticker,
                               IPersonalizableOptions option, bool considerSkills);
    Text GetAOfBStickersPlaced(const IUIContext& ui);
    // The placement is shared here, while the check above borrows a plain pointer. It can
    // therefore outlive the call, for instance while a question to the player is open. The sticker
    // is not owned, so it has to stay alive by other means.
    void PlaceStickerInWithUIIntegration(IContainerWithCreatures* container,
                                         const std::shared_ptr<const PlacementData>& placementData,
                                         StickerPrototype* sticker, IPersonalizableOptions option, const IUIContext& ui,
                                         const Action<>& onPlaced);
    void ResetStickersInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                          const Action<>& onReset);

    MoveFromResults CanMoveFrom(IContainerWithCreatures& source);
    bool MoveToStorageWithUIIntegration(IContainerWithCreatures& source, const IUIContext& ui, const Action<>& onMoved);
    void MoveFromWithUIIntegration(IContainerWithCreatures& source, const IUIContext& ui, const Action<>& onMoved);
    // Apart from tests, nothing calls the next three so far.
    MoveToResults CanMoveTo(IContainerWithCreatures& target);
    MoveFractionOnlyResults CanMove(IContainerWithCreatures& source, IContainerWithCreatures* target);
    bool MoveWithUIIntegration(IContainerWithCreatures& source, IContainerWithCreatures* target, const IUIContext& ui,
                               const Action<>& onMoved);

protected:
    // Returns the address of the creature, not of its prototype. Two encapsulations of one
    // creature thus give the same address, while two creatures of the same kind give different
    // ones.
    const void* Thing() const override { return creature_.get(); }

private:
    // Null means that there is no creature. Otherwise the shared ownership keeps the creature
    // alive even after it has left its container.
    std::shared_ptr<Creature> creature_;
    // OpenInfoUI also copies this into the encapsulation it creates, so windows opened from there
    // keep the same use case.
    UseCases useCase_;
};

} // namespace kt7
