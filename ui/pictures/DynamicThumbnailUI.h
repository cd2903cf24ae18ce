#pragma once

#include "contracts/pictures/IDynamicThumbnail.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "ui/input/AllowedInputObjects.h"

#include <memory>
#include <utility>

namespace kt7 {

// A live picture to show, and whether the player may move it at the moment.
struct DynamicThumbnailCallbacks {
    explicit DynamicThumbnailCallbacks(std::shared_ptr<IDynamicThumbnail> dynamicThumbnail = nullptr,
                                       Func<bool> isInputHandled = {})
        : DynamicThumbnail(std::move(dynamicThumbnail)), IsInputHandled(std::move(isInputHandled)) {}

    std::shared_ptr<IDynamicThumbnail> DynamicThumbnail; // may be null
    Func<bool> IsInputHandled;
};

class DynamicThumbnailUIBase : public ComponentExtensionBase, public IDynamicThumbnailIApplier {
public:
    platform::Ref<platform::RectTransform> RTForUIState; // rotated and mirrored as the picture's UIState says
    platform::Ref<platform::RawImage> RawImage;
    platform::Ref<platform::AspectFitter> AspectRatioFitter; // keeps the image's ratio; may be null

    void Reconfigure(const DynamicThumbnailCallbacks& callbacks);
    void Apply(platform::Texture* textureOrNone) override;
    void Free() override;

    static void Describe(platform::Fields<DynamicThumbnailUIBase>& fields);

protected:
    virtual void OnOtherPicture() {} // called before ReconfigureInternal if the picture is a new one
    virtual void ReconfigureInternal(const DynamicThumbnailCallbacks& callbacks) {}
    void ApplyUIState(IDynamicThumbnailUIStates state);
    void FreeResources();
    void DestroyInternal() override;
    // Returns the shown picture as a T, or null if it isn't one.
    template <class T>
    T* Last() const {
        return dynamic_cast<T*>(last_.get());
    }

private:
    std::shared_ptr<IDynamicThumbnail> last_;
};

// Shows a picture that can't be moved. No template uses it so far.
class DynamicThumbnailSimpleTextureUI final : public DynamicThumbnailUIBase {
public:
    static void Describe(platform::Fields<DynamicThumbnailSimpleTextureUI>& fields);
};

// Passes the player's gestures in a rectangle to a live picture: one finger moves it, two may rotate and zoom it.
class PictureInput final : public AllowedInputObjectBase {
public:
    PictureInput(platform::Ref<platform::RectTransform> rect, const IUIContext& uiContext, Func<bool> isInputHandled,
                 IDynamicThumbnailWithMove& picture);

    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override;
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override;

private:
    platform::Rect ScreenRect();

    IDynamicThumbnailWithMove& picture_;
    IDynamicThumbnailWithZoomRotateMove* const withZoom_;
    bool isOfControl_ = false; // this gesture began on a button in front of the picture
};

// Shows a live picture, which the player can move if it implements TPicture.
template <class TPicture>
class DynamicThumbnailWithGesturesUI : public DynamicThumbnailUIBase {
public:
    platform::Ref<platform::RectTransform> UIToConsiderForInput;

    template <class T>
    static void Describe(platform::Fields<T>& fields) {
        fields.template Base<DynamicThumbnailUIBase>();
        fields("UIToConsiderForInput", &DynamicThumbnailWithGesturesUI::UIToConsiderForInput);
    }

protected:
    void ReconfigureInternal(const DynamicThumbnailCallbacks& callbacks) override {
        input_.reset();
        TPicture* const picture = Last<TPicture>();
        if (!picture) return;
        input_ = std::make_unique<PictureInput>(UIToConsiderForInput, *UIContext(), callbacks.IsInputHandled, *picture);
        input_->Register();
    }
    void DestroyInternal() override {
        input_.reset();
        DynamicThumbnailUIBase::DestroyInternal();
    }

private:
    std::unique_ptr<PictureInput> input_;
};
// No template uses DynamicThumbnailWithMoveUI or DynamicThumbnailWithZoomRotateMoveUI so far.
class DynamicThumbnailWithMoveUI final : public DynamicThumbnailWithGesturesUI<IDynamicThumbnailWithMove> {};
class DynamicThumbnailWithZoomRotateMoveUI final
    : public DynamicThumbnailWithGesturesUI<IDynamicThumbnailWithZoomRotateMove> {};

} // namespace kt7
