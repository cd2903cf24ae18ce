#pragma once

#include "contracts/game/ConfirmationTypes.h"
#include "contracts/managers/IUIStyles.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/managers/IInjectable.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace kt7 {

enum class BuyResults : int32_t;
enum class ILogicHabitatPrototypeHabitatAbstractedTypes : int32_t;
enum class ILogicSkillTypes : int32_t;
class BackgroundExternalTextureSpecifics;
class ContainerBase;
class Creature;
class Habitat;
class IBlockedOperation;
class IGame;
class IHabitatControlSettings;
class IMiniGameControlSettings;
class IString;
class SimpleMonetaryValueStructBased;
class Storage;
template <class T>
class IObservableObject;

// The one place that opens windows and dialogs.
class IUIManager : public IManager, public virtual IUIStyles {
public:
    using Text = std::shared_ptr<const IString>;

    // Where the on-screen controls lie unless the player moved them.
    virtual IHabitatControlSettings& HabitatControlDefaults() = 0;
    virtual IMiniGameControlSettings& MiniGameControlDefaults() = 0;

    virtual void PlayGame(IGame& game, bool isBackup) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // What the header above the windows shows now.
    virtual IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& ModalWindowCommonHeaderIsShown() = 0;

    // Tells why a purchase failed; for want of funds it offers the shop.
    virtual void HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) = 0;

    virtual void ShowErrorMessage(const Text& details) = 0;
    virtual void ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                                  const Action<>& clickAction) = 0;
    virtual void ShowInfoMessage(const Text& details, const Action<>& onClose) = 0;
    // Asks with yes and no, the price beside it; or takes yes at once when the player wants no such question.
    // onYes answers whether the question closes.
    virtual void ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message,
                                                 const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                                 const Action<>& onNo) = 0;

    virtual void ShowExchange() = 0;
    virtual void ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew() = 0;
    virtual void ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew() = 0;
    virtual void ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
        Habitat* initialSelection, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> abstractedType) = 0;
    virtual void ShowDetailedSkillOverview(std::optional<ILogicSkillTypes> highlighted) = 0;
    virtual void ShowSettings(std::optional<ModalWindowSettingsUITabs> tab) = 0;
    virtual void ShowItemsInStorage(Storage* storageOrNullForAny) = 0;
    virtual void ShowSocial() = 0;
    // Without a creature the player chooses one there.
    virtual void ShowRecolorCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) = 0;
    virtual void ShowPersonalizeCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) = 0;
    virtual void ShowShopByClosingAllAboveOrCreatingNewSaleIfExists() = 0;
    virtual void ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew() = 0;
    virtual void ShowSimpleShop(const SimpleMonetaryValueStructBased& missingAmount) = 0;
    virtual void ShowBreedLab() = 0;
    virtual void ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs> tab) = 0;
    virtual void ShowAchievements() = 0;
    virtual void ShowBubblesBankIfNotOpen() = 0;
    virtual void ViewRandomAquarium() = 0;

    // None when no game is loaded.
    virtual std::shared_ptr<IBlockedOperation> GetNewBlockedOperation(const Action<>& action) = 0;
    virtual void ShowSelectGalleryImageAndCropImage(BackgroundExternalTextureSpecifics& specifics,
                                                    std::optional<float> allowedAspectRatio,
                                                    std::optional<int32_t> maximumResultWidth) = 0;
};

} // namespace kt7
