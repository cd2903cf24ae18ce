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

// A live picture, and whether the player may move it now.
struct DynamicThumbnailCallbacks {
    explicit DynamicThumbnailCallbacks(std::shared_ptr<IDynamicThumbnail> dynamicThumbnail = nullptr,
                                       Func<bool> isInputHandled = {})
        : DynamicThumbnail(std::move(dynamicThumbnail)), IsInputHandled(std::move(isInputHandled)) {}

    std::shared_ptr<IDynamicThumbnail> DynamicThumbnail; // may be none
    Func<bool> IsInputHandled;
};

// Shows a live picture from its configuration to the next, or to its own end.
class DynamicThumbnailUIBase : public ComponentExtensionBase, public IDynamicThumbnailIApplier {
public:
    platform::Ref<platform::RectTransform> RTForUIState; // turned and mirrored as the picture asks
    platform::Ref<platform::RawImage> RawImage;
    platform::Ref<platform::AspectFitter> AspectRatioFitter; // of the image

    void Reconfigure(const DynamicThumbnailCallbacks& callbacks);
    void Apply(platform::Texture* textureOrNone) override;
    void Free() override;

    static void Describe(platform::Fields<DynamicThumbnailUIBase>& fields);

protected:
    virtual void OnOtherPicture() {} // before ReconfigureInternal
    virtual void ReconfigureInternal(const DynamicThumbnailCallbacks& callbacks) {}
    void ApplyUIState(IDynamicThumbnailUIStates state);
    void FreeResources();
    void DestroyInternal() override;
    template <class T>
    T* Last() const {
        return dynamic_cast<T*>(last_.get());
    }

private:
    std::shared_ptr<IDynamicThumbnail> last_;
};

// No template uses it so far.
class DynamicThumbnailSimpleTextureUI final : public DynamicThumbnailUIBase {
public:
    static void Describe(platform::Fields<DynamicThumbnailSimpleTextureUI>& fields);
};

// Hands the gestures in a rectangle to the picture: one finger moves it, and two turn and zoom it where it can do that.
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
    bool isOfControl_ = false; // this gesture began on a button that lies over the picture
};

// Pictures that the player moves. TPicture: what the picture must be able to.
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
// No template uses these two so far.
class DynamicThumbnailWithMoveUI final : public DynamicThumbnailWithGesturesUI<IDynamicThumbnailWithMove> {};
class DynamicThumbnailWithZoomRotateMoveUI final
    : public DynamicThumbnailWithGesturesUI<IDynamicThumbnailWithZoomRotateMove> {};

} // namespace kt7
