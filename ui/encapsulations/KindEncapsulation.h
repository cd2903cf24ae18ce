/*
 * Lets lists show a kind of item through common interfaces by passing each question on to the kind
 * it holds. The two texts made here, for the level and the water types, start from the facade's
 * own virtual getters, so a subclass that overrides a getter changes its text too.
 */
#pragma once

#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTraits.h"
#include "core/ui/IUIContext.h"

#include <memory>
#include <utility>

namespace kt7 {

// Facade of a kind of item, for lists.
template <class TKind>
class KindEncapsulation : public virtual Encapsulation,
                          public virtual IFixedNamed,
                          public virtual IGameLevelRequiredUI,
                          public virtual IMultipleWaterTyped,
                          public virtual IThumbnailProviderInEncapsulation {
public:
    using Text = std::shared_ptr<const IString>;

    explicit KindEncapsulation(std::shared_ptr<TKind> kind) : kind_(std::move(kind)) {}

    // Dereferences without a check. Where the kind may be null, use SharedKind() and test it
    // first.
    TKind& Kind() const { return *kind_; }
    const std::shared_ptr<TKind>& SharedKind() const { return kind_; }

    // This and the getters below need a kind. A facade of a missing item has to override those
    // that can be called on it.
    Text GetFixedName(const IUIContext& ui) override { return kind_->GetFixedName(ui); }
    int GameLevelRequired() override { return kind_->GameLevelRequired(); }
    bool IsLevelLocked() override { return kind_->IsLevelLocked(); }
    int DefaultSortingRank() override { return kind_->DefaultSortingRank(); }
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override {
        return ui.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
    }
    MultipleWaterTypes SupportedWaterTypes() override { return kind_->SupportedWaterTypes(); }
    Text GetSupportedWaterTypes(const IUIContext& ui) {
        return MultipleWaterTypesExtensions::GetText(SupportedWaterTypes(), ui);
    }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext&) override {
        return kind_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    }

protected:
    // The address of the kind, not of the facade: two facades of one kind return the same pointer,
    // and one of a missing item returns null.
    const void* Thing() const override { return kind_.get(); }

private:
    std::shared_ptr<TKind> kind_; // null only in the facade of a missing item, such as a tank without a light
};

} // namespace kt7
