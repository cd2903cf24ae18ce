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

// Seconds after which the windows refresh the state of a publication, since its remaining time runs out.
constexpr double SecondsBetweenLooksAtPublications = 1;
// The colour of the button that publishes an aquarium. It is less striking if the aquarium is published already.
GradientStylesV2 ColourOfPublish(bool isPublished);

// Shows whether an aquarium is published and, if so, its code. Here the player can also publish the aquarium or
// withdraw it.
class ModalWindowDetailedPublishAquariumInfoUIV2 final : public ModalWindowUI<PublicationWindow> {
public:
    ~ModalWindowDetailedPublishAquariumInfoUIV2() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> TextCode, TextUnpublishedIn, TextInfo;
    platform::Ref<ProgressIndicatorV2> HowFar; // progress of a tank that still has too few decorations to be published
    platform::Ref<ButtonReplacementV2> ButtonCopyCode, ButtonShareCode, ButtonPublish, ButtonUnpublish;

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowDetailedPublishAquariumInfoUIV2>& fields);

protected:
    void Configure() override;

private:
    void ShowState();

    double nextLook_ = 0; // when to refresh, in seconds since the program's start
    std::string state_;   // what ShowState has shown last
};

} // namespace kt7
