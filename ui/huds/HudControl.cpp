#include "ui/huds/HudControl.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/style/LetterOutline.h"

namespace kt7 {

// Small letters over bright water need more of it.
static constexpr float OutlineOfNames = 1.3f;

HudControl::HudControl() = default;
HudControl::~HudControl() = default;

void HudControl::Describe(platform::Fields<HudControl>& fields) {
    fields("Button", &HudControl::Button).Optional();
    fields("Toggle", &HudControl::Toggle).Optional();
    fields("Label", &HudControl::Label);
    fields("Badge", &HudControl::Badge);
    fields("Count", &HudControl::Count);
}

void HudControl::DestroyInternal() { blocker_.reset(); }

void HudControl::Reconfigure(IconTypesV2 icon, std::string_view name, const ButtonEncapsulationV2Callbacks& logic,
                             GradientStylesV2 gradient) {
    Button->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(icon, *UIContext(), logic));
    Button->SetGradient(gradient);
    ShowName(name);
}

void HudControl::Reconfigure(IconTypesV2 icon, std::string_view name,
                             std::shared_ptr<IToggleEncapsulationV2Callbacks> logic) {
    Toggle->Reconfigure(IconTypesV2Extensions::AsToggleReplacementCallbacks(icon, *UIContext(), std::move(logic)));
    ShowName(name);
}

void HudControl::ShowName(std::string_view name) {
    Label->Reconfigure(UIContext()->LidManager()->GetLocalizedString(name));
    platform::Text* const text = Label->GetInstanceThinkTwiceBeforeUsing();
    if (auto* const outline = text ? text->Owner().Get<LetterOutline>() : nullptr) outline->Width = OutlineOfNames;
    if (blocker_) return;
    blocker_ = std::make_unique<AllowedInputObjectBlocking>(
        dynamic_cast<platform::RectTransform*>(&Owner().Transform()), *UIContext());
    blocker_->Register();
}

void HudControl::ShowCount(int count) {
    Badge->SetActive(count > 0);
    if (count > 0) Count->Reconfigure(UIContext()->LidManager()->GetIntAsIString(count));
}

} // namespace kt7
