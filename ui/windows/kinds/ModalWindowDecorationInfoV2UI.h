#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/kinds/KindRecords.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

class ButtonReplacementV2;
class ButtonWithMonetaryValueV2Real;
class ExtendedImageAndTextV2;
class I2DThumbnailInfo;
class IToggleEncapsulationV2Callbacks;
class ImageReplacementV2;
class ThumbnailInUIV2;
class ToggleReplacementV2;
template <class T>
class IObservableObject;
enum class ILogicDecorationPrototypeTypes : int32_t;
enum class LockStates : int32_t;

// A decoration that the player owns, in a tank or in the storage.
class OwnedDecoration {
public:
    using Text = std::shared_ptr<const IString>;
    virtual ~OwnedDecoration() = default;

    virtual Text Name(const IUIContext& ui) = 0;
    virtual Text Size(const IUIContext& ui) = 0;
    virtual Text Level(const IUIContext& ui) = 0;
    virtual ILogicDecorationPrototypeTypes Type() = 0;
    virtual std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& ui) = 0;
    virtual bool HasShapes() = 0; // whether there are several
    // Returns the label of the button for the next shape, such as "2 of 5". Null if there is only one shape.
    virtual Text Shape(const IUIContext& ui) = 0;
    virtual void OpenKind(const IUIContext& ui) = 0;

    virtual bool CanSell() = 0;
    virtual SimpleMonetaryValueStructBased Price() = 0;
    virtual void Sell(const IUIContext& ui, const Action<SimpleMonetaryValueStructBased>& onSold) = 0;
    virtual bool CanMove() = 0; // to the storage, or from there to a tank
    virtual void Move(const IUIContext& ui, const Action<>& onMoved) = 0;

    // Only for decorations in a tank; stored ones keep these defaults.
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() { return nullptr; }
    virtual IObservableObject<LockStates>* LockState() { return nullptr; }
    virtual bool CanChangeShape() { return false; } // false while the decoration is locked
    virtual void TakeNextShape() {}                 // after the last one, the first
};

// Shows a decoration that the player owns. Unless opened from the shop, arrows lead to the other decorations.
class ModalWindowDecorationInfoV2UI final : public ModalWindowUI<DecorationInfoWindow> {
public:
    ~ModalWindowDecorationInfoV2UI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<ImageReplacementV2> ImageType; // icon of its type, such as rock or plant
    platform::Ref<ExtendedImageAndTextV2> Size, Level;
    platform::Ref<ButtonReplacementV2> ButtonPrev, ButtonNext, ButtonMove, ButtonKind;
    platform::Ref<ButtonReplacementV2> ButtonNextShape;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonSell;
    platform::Ref<ToggleReplacementV2> ToggleLock;

    static void Describe(platform::Fields<ModalWindowDecorationInfoV2UI>& fields);

protected:
    void Configure() override;
    void DestroyInternal() override;

private:
    void Unlisten();
    void ShowShape();
    void ShowActions(); // called when the lock changes
    void Turn(size_t by);

    std::shared_ptr<OwnedDecoration> shown_;
    size_t now_ = 0; // index of `shown_`
};

} // namespace kt7
