/*
 * Models a single placed decoration as logic state around a graphics twin. Calls for the screen
 * position, the bounds and a rotation go to Gfx(), while the virtual size, the delivery state and
 * the kind are held here. Objects are made from a DecorationCreationData, and GetCreationData goes
 * the other way and yields such a record, which is how a list of decorations is saved and
 * restored.
 */
#pragma once

#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/DecorationRecord.h"
#include "game/items/ItemBase.h"

#include <memory>
#include <optional>

namespace kt7 {

class Aquarium;
class IContainer;

// One decoration in a container. Only the graphics layer knows its position and rotation.
class Decoration final : public LockableItemBase<ILogicDecoration, IGfxDecoration>,
                         public virtual IVirtuallySized,
                         public virtual I2DThumbnailInfoProvider<>,
                         public virtual IScreenPositionProvider,
                         public virtual IRotatable {
public:
    using CreationData = DecorationCreationData;
    using CreationParameters = DecorationCreationParameters;
    using Persisted = DecorationPersisted;

    // Callers outside the class have to come through here, since the constructor is private.
    // ListOfDecorations::Restore does so only after it has checked that the kind has a graphics
    // side.
    static std::shared_ptr<Decoration> CreateInternal(GameBase& game, const DecorationCreationData& creationData,
                                                      IGfxGameCreationUseCases useCase);
    ~Decoration() override;

    // ListOfDecorations collects these records and feeds them to CreateInternal when it restores,
    // so a property has to be in the record to survive a save.
    DecorationCreationData GetCreationData();
    DecorationCreationParameters GetCreationParameters();
    // Prepares the twin for this container. Call it before the decoration is added there.
    void PrepareForAddTo(IContainer& container);

    // Inside this class the method hides the type of the same name, so the type has to be written
    // as kt7::DecorationPrototype. The same goes for VariantInformation below.
    kt7::DecorationPrototype& DecorationPrototype() const { return prototype_; }
    ILogicDecorationPrototype* Prototype() override { return &prototype_; }
    IObservableObject<ILogicAttributedMultipleAttributes>& Attributes() override;

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    // Read from the twin at each call. Nothing is cached here, so the result can't lag behind a
    // move.
    ScreenPosition GetScreenPosition() override { return Gfx().GetScreenPosition(); }
    ScreenPosition GetScreenBounds() { return Gfx().GetScreenBounds(); }
    // Rotates even locked decorations: check SupportSelectionEditMode first.
    bool Rotate(const IRotateSpecification& specification) override { return Gfx().Rotate(specification); }
    bool SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode);
    void OnSaveMightBeDirtyOperation(); // call this after moving or rotating it

    // Hands out the observable itself, so callers can watch the size as well as read it. They get
    // it without write access, because only this class holds it as a writable object.
    IObservableObject<float>& VirtualSizeBetween0And1() override { return virtualSize_; }
    float GetActualSizeInCentimetres() override;
    Result<ChangeVirtualSizeResults> CanIncreaseVirtualSize();
    Result<ChangeVirtualSizeResults> IncreaseVirtualSize();
    Result<ChangeVirtualSizeResults> CanDecreaseVirtualSize();
    Result<ChangeVirtualSizeResults> DecreaseVirtualSize();

    kt7::DecorationPrototype::VariantInformation& VariantInformation();
    bool CanSetNextVariant();
    bool SetNextVariant();
    bool CanSetPreviousVariant();
    bool SetPreviousVariant();

    // Decorations are never sent by post.
    IObservableObject<PostalDeliveryStates>& PostalDeliveryState() override { return postalDeliveryState_; }
    IObservableObject<float>& RemainingPostalDeliveryTimeInSecondsConsideringSkills() override {
        return remainingDeliverySeconds_;
    }
    float GetPostalDeliveryTimeInSeconds(bool) override { return 0; }
    SimpleMonetaryValueStructBased GetPriceDeliverNow() override { return SimpleMonetaryValueStructBased::Free(); }

    // Prices and points are those of the decoration's kind.
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase& context) override;
    int GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) override;
    // Bubbles play no part in trading decorations: this method and GetBubblesSell ignore their
    // arguments.
    int GetBubblesBuy(bool, const IBuyableBaseIContextBase&) override { return 0; }
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) override;
    int GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) override;
    int GetBubblesSell(bool, const ISellableBaseIContextBase&) override { return 0; }

private:
    Decoration(GameBase& game, const DecorationCreationData& creationData, IGfxGameCreationUseCases useCase);
    void ChangeVirtualSize(float by);
    std::unique_ptr<IGfxDecoration> CreateTwin(std::span<const uint8_t> data,
                                               std::span<const uint8_t> secondData) override;

    // Being a reference, it can't be changed after construction, and the kind has to outlive this
    // object. Decorations owns the kinds and keeps them as long as the game.
    kt7::DecorationPrototype& prototype_;
    WritableObservableObject<float> virtualSize_;
    // The delivery methods return references, so each decoration needs this member and the next
    // one to refer to, although it is never posted.
    WritableObservableObject<PostalDeliveryStates> postalDeliveryState_;
    WritableObservableObject<float> remainingDeliverySeconds_;
    std::optional<WritableObservableObject<ILogicAttributedMultipleAttributes>> attributes_; // created at first use
    std::optional<kt7::DecorationPrototype::VariantInformation> variantInformation_;         // created at first use
};

} // namespace kt7
