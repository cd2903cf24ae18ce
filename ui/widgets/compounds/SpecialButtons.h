/*
 * Declares two widgets that wrap a button and change its picture, one by a colour and one by a
 * thumbnail. The thumbnail widget holds on to what it shows until it is reconfigured or destroyed.
 */
#pragma once

#include "contracts/widgets/ButtonEncapsulationV2Callbacks.h"
#include "core/enums/IconTypesV2.h"
#include "platform/maths/Color.h"
#include "ui/widgets/compounds/WithUI.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class I2DThumbnailInfo;
class ImageReplacementV2;

class ButtonWithColorV2 final : public WithUI {
public:
    platform::Ref<ButtonReplacementV2> Button;

    // The strike is visible only if both flags are true.
    void Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks, IconTypesV2 icon, platform::Color32 color,
                     bool useStrikeThrough, bool strikeThrough);
    static void Describe(platform::Fields<ButtonWithColorV2>& fields);
};

class ButtonWithThumbnailV2 final : public WithUI {
public:
    platform::Ref<ButtonReplacementV2> Button;
    platform::Ref<EffectV2Base> EffectEmpty;

    void Reconfigure(const ButtonEncapsulationV2Callbacks& callbacks, IconTypesV2 icon,
                     std::shared_ptr<I2DThumbnailInfo> thumbnail);
    static void Describe(platform::Fields<ButtonWithThumbnailV2>& fields);

protected:
    void DestroyInternal() override;

private:
    void Free();

    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
    // The image that thumbnail_ was applied to. Both are set together and cleared together by
    // Free.
    platform::Ref<ImageReplacementV2> shownIn_;
};

} // namespace kt7
