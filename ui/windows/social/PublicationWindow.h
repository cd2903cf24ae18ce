#pragma once

#include "core/enums/GradientStylesV2.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/social/SocialRecords.h"

#include <string>

namespace kt7 {

class ButtonReplacementV2;
class ModalWindowPopupCommonUIV2;
class ProgressIndicatorV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Of what shows a publication: its time runs out while it is seen.
constexpr double SecondsBetweenLooksAtPublications = 1;
// Of the button that publishes. Once a tank is online, its code matters more.
GradientStylesV2 ColourOfPublish(bool isPublished);

// One publication: its code in large letters, and all that can be done with it.
class ModalWindowDetailedPublishAquariumInfoUIV2 final : public ModalWindowUI<PublicationWindow> {
public:
    ~ModalWindowDetailedPublishAquariumInfoUIV2() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextCode, TextUnpublishedIn, TextInfo;
    platform::Ref<ProgressIndicatorV2> HowFar; // of one that is too empty, since nobody can guess how much is missing
    platform::Ref<ButtonReplacementV2> ButtonCopyCode, ButtonShareCode, ButtonPublish, ButtonUnpublish;

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowDetailedPublishAquariumInfoUIV2>& fields);

protected:
    void Configure() override;

private:
    void ShowState();

    double nextLook_ = 0; // seconds since start-up
    std::string state_;   // as shown
};

} // namespace kt7
