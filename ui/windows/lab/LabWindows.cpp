/*
 * Makes the lab's card and windows known in two steps: one adds their types to the content, the
 * other pairs each opening record with its window. The library card has no record, so it appears
 * only in the first.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/lab/BreedLibraryCard.h"
#include "ui/windows/lab/ModalWindowBreedLabUI.h"
#include "ui/windows/lab/ModalWindowLabUI.h"

namespace kt7 {

void RegisterLabTypes(platform::Content& content) {
    content.AddType<BreedLibraryCardUI>();
    content.AddType<ModalWindowBreedLabUI>();
    content.AddType<ModalWindowLabUI>();
}

void AddLabWindows(Windows& windows) {
    windows.Add<BreedLabWindow, ModalWindowBreedLabUI>();
    windows.Add<LabWindow, ModalWindowLabUI>();
}

} // namespace kt7
