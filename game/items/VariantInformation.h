#pragma once

#include "core/observables/IObservableSupport.h"
#include "core/observables/ObservableObjectHelper.h"

#include <memory>
#include <utility>

namespace kt7 {

// The chosen variant of an item, or of a planned item that doesn't exist yet
template <class TSelf, class TGfx>
class VariantInformationBase : public virtual IObservableSupport<TSelf> {
public:
    // `gfx` belongs to the twin of an existing item, or to this object if it is passed as a std::unique_ptr.
    explicit VariantInformationBase(TGfx& gfx) : gfx_(gfx) {}
    explicit VariantInformationBase(std::unique_ptr<TGfx> gfx) : owned_(std::move(gfx)), gfx_(*owned_) {}
    VariantInformationBase(const VariantInformationBase&) = delete;
    VariantInformationBase& operator=(const VariantInformationBase&) = delete;

    TGfx& GfxVariantInformation() const { return gfx_; }
    int VariantCountOrNegativeForUnlimited() const { return gfx_.VariantCountOrNegativeForUnlimited(); }
    bool HasNextVariant() const { return gfx_.HasNextVariant(); }
    bool HasPreviousVariant() const { return gfx_.HasPreviousVariant(); }
    bool SetNextVariant() { return Tell(gfx_.SetNextVariant()); }
    bool SetPreviousVariant() { return Tell(gfx_.SetPreviousVariant()); }

    ObservableObjectHelper<TSelf*>& GetObservable(const ObservableObjectBaseContext& context) override {
        return ObserveSelf(observable_, static_cast<TSelf&>(*this), context);
    }

protected:
    bool Tell(bool changed) {
        if (changed && observable_) observable_->InvokeChanged();
        return changed;
    }

private:
    std::unique_ptr<TGfx> owned_;
    TGfx& gfx_;
    std::unique_ptr<ObservableObjectHelper<TSelf*>> observable_;
};

} // namespace kt7
