/*
 * Registers the component types of the social views with the content system and ties three window
 * records to the views that display them. PublicationCardUI is only registered as a type, as no
 * window record is paired with it here.
 */
#include "platform/content/Content.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/social/PublicationListWindow.h"
#include "ui/windows/social/PublicationWindow.h"
#include "ui/windows/social/VisitWindow.h"

namespace kt7 {

void RegisterSocialTypes(platform::Content& content) {
    content.AddType<ModalWindowSocialUIV2>();
    content.AddType<PublicationCardUI>();
    content.AddType<ModalWindowPublishAquariumsUI>();
    content.AddType<ModalWindowDetailedPublishAquariumInfoUIV2>();
}

// The first type in each pair is the window record, the second its view.
void AddSocialWindows(Windows& windows) {
    windows.Add<SocialWindow, ModalWindowSocialUIV2>();
    windows.Add<PublishWindow, ModalWindowPublishAquariumsUI>();
    windows.Add<PublicationWindow, ModalWindowDetailedPublishAquariumInfoUIV2>();
}

} // namespace kt7
