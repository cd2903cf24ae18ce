#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/progress/ProgressRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ExtendedTextV2;
class I2DThumbnailInfo;
class ILevelMission;
class TextReplacementV2;
class ThumbnailInUIV2;

// Something that a level makes available, such as a kind of creature.
struct UnlockedThing {
    std::shared_ptr<const IString> Name;
    std::shared_ptr<I2DThumbnailInfo> Picture;

    // Returns the creatures, decorations, carpets, backgrounds, gravel and tank of the gallery that the mission's level
    // unlocks, but no lights.
    static std::vector<UnlockedThing> AllOf(const ILevelMission& mission, const IUIContext& ui);
};

class UnlockedItemUI final : public ComponentExtensionBase {
public:
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<TextReplacementV2> TextName;
    static void Describe(platform::Fields<UnlockedItemUI>& fields);
};

// Shows a new level, its rewards and the first two things that it unlocks.
class ModalWindowLevelUpUIV2 final : public ModalWindowUI<LevelUpWindow> {
public:
    using Reward = platform::Ref<ExtendedImageAndTextV2_MonetaryValue>;

    platform::Ref<ExtendedTextV2> LevelWithNumber;
    platform::Ref<TextReplacementV2> TextTitle, TextUnlockedItemsPlusMore;
    Reward Reward1, Reward2, Reward3;
    platform::Ref<UnlockedItemUI> UnlockedItem1, UnlockedItem2;
    platform::Ref<ButtonReplacementV2> ButtonClaim;

    static void Describe(platform::Fields<ModalWindowLevelUpUIV2>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
    void OnClosing() override;
    void OnCloseOnly() override;
    Text Header() override { return nullptr; }
    WindowMovements Movement() const override { return WindowMovements::Fades; }
};

} // namespace kt7
