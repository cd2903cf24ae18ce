#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/containers/ModalWindowCloneAquariumUIV2.h"

namespace kt7 {

void RegisterContainerTypes(platform::Content& content) { content.AddType<ModalWindowCloneAquariumUIV2>(); }

void AddContainerWindows(Windows& windows) { windows.Add<CloneAquariumWindow, ModalWindowCloneAquariumUIV2>(); }

} // namespace kt7
