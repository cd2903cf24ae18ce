#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/containers/ModalWindowCloneAquariumUIV2.h"
#include "ui/windows/containers/ModalWindowDetailedAquariumListUI.h"
#include "ui/windows/containers/ModalWindowTimeWarpUIV2.h"
#include "ui/windows/containers/TankCards.h"

namespace kt7 {

void RegisterContainerTypes(platform::Content& content) {
    content.AddType<AquariumCardUI>();
    content.AddType<GalleryAquariumCardUI>();
    content.AddType<NurseryCardUI>();
    content.AddType<ModalWindowCloneAquariumUIV2>();
    content.AddType<ModalWindowDetailedAquariumListUI>();
    content.AddType<ModalWindowTimeWarpUIV2>();
}

void AddContainerWindows(Windows& windows) {
    windows.Add<AquariumListWindow, ModalWindowDetailedAquariumListUI>();
    windows.Add<CloneAquariumWindow, ModalWindowCloneAquariumUIV2>();
    windows.Add<TimeWarpWindow, ModalWindowTimeWarpUIV2>();
}

} // namespace kt7
