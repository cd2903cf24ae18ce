/*
 * Declares the facade that windows use for one aquarium, on top of what nurseries and aquariums
 * have in common. The static methods concern the player's whole collection and need no tank; the
 * others work on the tank given to the constructor. Many actions come in pairs, a Can method for
 * enabling a button and a method that takes the UI context and carries the action out. The
 * collection is passed in wherever trading or ordering needs it, since the facade holds only its
 * tank.
 */
#pragma once

#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/furnishings/DecorationTypes.h"
#include "ui/encapsulations/containers/ContainerEarnings.h"
#include "ui/encapsulations/containers/EditContainerEncapsulation.h"

namespace kt7 {

class AquariumCreationParameters;
class Aquariums;
class GameBase;
// The enums are declared with their underlying type, so callbacks can name them without the
// headers that define them. The type has to match the definition.
enum class ICloudStoreManagerPublishAquariumResults : int32_t;
enum class ICloudStoreManagerUnpublishAquariumResults : int32_t;
enum class WaterChangeableStates : int32_t;

class EditAquariumEncapsulation final : public EditNurseryOrAquariumEncapsulation {
public:
    using Callback = Action<std::shared_ptr<EditAquariumEncapsulation>>;

    // Shares ownership of the tank, which must not be null.
    explicit EditAquariumEncapsulation(std::shared_ptr<Aquarium> aquarium);
    ~EditAquariumEncapsulation() override;

    static bool CanAddAquarium(Aquariums& aquariums);
    // Opens the window for adding a tank and returns; `onAdded` is handed on to that window.
    static void AddNewAquariumWithUIIntegration(const IUIContext& ui, const Callback& onAdded);
    static bool CanIncreaseCount(Aquariums& aquariums);
    static void IncreaseCountWithUIIntegration(const IUIContext& ui, Aquariums& aquariums, const Action<>& onIncreased,
                                               bool longVersion);

    // The pointer doesn't own the tank. Hold a shared pointer if it must outlive the facade.
    Aquarium* ToAquarium() const override { return aquarium_.get(); }
    void ResetWaterType(IndividualWaterTypes waterType) override;
    void ShowCreaturesUI(const IUIContext& ui) override;
    ContainerSizeRangeStructBased GetSupportedSizes(bool considerSkills);
    float AdditionalHeightInCentimetresForAspectAwareSizeCalculation();
    ILogicCreaturePrototypeSizeClassesAmounts CurrentCreatures();
    ILogicCreaturePrototypeSizeClassesAmounts
    GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions filterOption, bool includeSkills);
    float CurrentDecorationPercentage(); // 0 to 1
    ILogicDecorationPrototypeSizeClassesAmounts CurrentDecorations();
    ILogicDecorationPrototypeSizeClassesAmounts GetMaxDecorations(bool includeSkills);
    float BeautyValueFrom0To1();
    ContainerEarnings GetEarnings();
    // The caller shares ownership of this observable and must keep the pointer for as long as it
    // watches. ChangeWaterInSeconds and WaterChangeableState give references instead, which keep
    // nothing alive.
    std::shared_ptr<IObservableObject<int>> GetNewCreatureCountConsideredAsHungryObservable();
    std::shared_ptr<IObservableObject<bool>> GetNewCreaturesConsideredAsHungryObservable();
    // Nothing calls the next three so far.
    ContainerSizeTexts GetSizeComplex(const IUIContext& ui);
    ContainerVolumeTexts GetVolumeComplex(const IUIContext& ui);
    AquariumCreationParameters GetCreationParameters();

    IObservableObject<float>& ChangeWaterInSeconds();
    IObservableObject<WaterChangeableStates>& WaterChangeableState();
    bool CanChangeWater();
    void ChangeWaterWithUIIntegration(const IUIContext& ui);
    bool CanTakePhoto();
    void TakePhotoWithUIIntegration(const IUIContext& ui);

    Price GetCurrentPrice(Aquariums& aquariums); // what it costs to buy
    Price GetPriceSell(Aquariums& aquariums);
    // The wrapped tank itself is bought, not a copy of it. `onSuccess` gets another facade for the
    // same tank.
    void AddToWithUIIntegration(Aquariums& aquariums, const IUIContext& ui, const Callback& onSuccess);
    bool CanRemoveFrom(Aquariums& aquariums);
    // Asks the player first, so the tank still belongs to him when this returns. `onSuccess` is
    // called only after a successful sale.
    void RemoveFromWithUIIntegration(Aquariums& aquariums, const IUIContext& ui, const Callback& onSuccess);
    bool CanMoveLeft(Aquariums& aquariums);
    void MoveLeftWithUIIntegration(Aquariums& aquariums, const IUIContext& ui, const Callback& onSuccess);
    bool CanMoveRight(Aquariums& aquariums);
    void MoveRightWithUIIntegration(Aquariums& aquariums, const IUIContext& ui, const Callback& onSuccess);

    bool CanCloneAquarium();
    void ShowCloneAquariumUI(const IUIContext& ui, const Action<std::shared_ptr<Aquarium>>& onCloned);

    // Not the test for offering a withdrawal: CanUnpublish can be true while this is false.
    bool IsPublished();
    std::string ServerAssignedPublicationIdUserFacing();
    Text GetUnpublishedInText(const IUIContext& ui);
    void ShowPublicationDetails(const IUIContext& ui);
    bool CanCopyCode();
    void CopyCodeWithUIIntegration(const IUIContext& ui);
    bool CanShareCodeLink(); // also false if this build has no address for links
    void ShareCodeLinkWithUIIntegration(const IUIContext& ui);
    // The outcome arrives through `onDone`, not by the time the method returns, and a publication
    // refused at once doesn't call it.
    void PublishWithUIIntegration(const IUIContext& ui, const Action<ICloudStoreManagerPublishAquariumResults>& onDone);
    bool CanUnpublish(); // also true while it isn't known whether the tank is published
    void UnpublishWithUIIntegration(const IUIContext& ui,
                                    const Action<ICloudStoreManagerUnpublishAquariumResults>& onDone);

private:
    // The same tank that the base class holds as a ContainerBase, kept here under its own type so
    // that the methods need no cast.
    std::shared_ptr<Aquarium> aquarium_;
};

} // namespace kt7
