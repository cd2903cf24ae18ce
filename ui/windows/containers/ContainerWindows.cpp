/*
 * Registers the views of the container windows in two places: their types with the content, and
 * the pairs of record and view with Windows. Both are needed because Windows passes on only the
 * short name of a view's type, not the type itself. Once a pair is added, Windows finds the maker
 * by the C++ type of the record it is given.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/containers/AddPlaceUIs.h"
#include "ui/windows/containers/HabitatCards.h"
#include "ui/windows/containers/ModalWindowAddAquariumUIV2.h"
#include "ui/windows/containers/ModalWindowCloneAquariumUIV2.h"
#include "ui/windows/containers/ModalWindowCreaturesUI.h"
#include "ui/windows/containers/ModalWindowDecorationsUI.h"
#include "ui/windows/containers/ModalWindowDetailedAquariumInfoUIV2.h"
#include "ui/windows/containers/ModalWindowDetailedAquariumListUI.h"
#include "ui/windows/containers/ModalWindowDetailedHabitatListUI.h"
#include "ui/windows/containers/ModalWindowSelectContainerUI.h"
#include "ui/windows/containers/ModalWindowStorageUI.h"
#include "ui/windows/containers/ModalWindowTimeWarpUIV2.h"
#include "ui/windows/containers/OwnedCards.h"
#include "ui/windows/containers/TankCards.h"
#include "ui/windows/containers/TankShape.h"

namespace kt7 {

// Also holds the cards and TankShape, which have no record of their own and so don't appear in
// AddContainerWindows. Every view named there is listed here.
void RegisterContainerTypes(platform::Content& content) {
    content.AddType<AquariumCardUI>();
    content.AddType<GalleryAquariumCardUI>();
    content.AddType<NurseryCardUI>();
    content.AddType<HabitatCardUI>();
    content.AddType<DeepHabitatCardUI>();
    content.AddType<OwnedCardUI>();
    content.AddType<TargetCardUI>();
    content.AddType<TankShape>();
    content.AddType<ModalWindowAddAquariumUIV2>();
    content.AddType<ModalWindowAddNurseryUIV2>();
    content.AddType<ModalWindowAddDeepHabitatUIV2>();
    content.AddType<ModalWindowCloneAquariumUIV2>();
    content.AddType<ModalWindowDetailedAquariumListUI>();
    content.AddType<ModalWindowDetailedHabitatListUI>();
    content.AddType<ModalWindowSelectContainerUI>();
    content.AddType<ModalWindowTimeWarpUIV2>();
    content.AddType<ModalWindowDetailedAquariumInfoUIV2>();
    content.AddType<ModalWindowEquipmentFiltersUIV2>();
    content.AddType<ModalWindowCreaturesUI>();
    content.AddType<ModalWindowDecorationsUI>();
    content.AddType<ModalWindowStorageUI>();
}

// Showing a record whose type was never added throws std::out_of_range, as Make looks it up with
// at(). Adding a record type twice replaces the earlier view. The makers keep a pointer to
// `windows`, so it must stay where it is for as long as they are used.
void AddContainerWindows(Windows& windows) {
    windows.Add<AquariumListWindow, ModalWindowDetailedAquariumListUI>();
    windows.Add<HabitatListWindow, ModalWindowDetailedHabitatListUI>();
    windows.Add<AddAquariumWindow, ModalWindowAddAquariumUIV2>();
    windows.Add<AddNurseryWindow, ModalWindowAddNurseryUIV2>();
    windows.Add<AddDeepHabitatWindow, ModalWindowAddDeepHabitatUIV2>();
    windows.Add<CloneAquariumWindow, ModalWindowCloneAquariumUIV2>();
    windows.Add<SelectContainerWindow, ModalWindowSelectContainerUI>();
    // TimeWarpWindow is a ContainerWindow with its window type as the template argument. This
    // makes it a C++ type of its own, with an entry separate from those of the other
    // ContainerWindow records.
    windows.Add<TimeWarpWindow, ModalWindowTimeWarpUIV2>();
    windows.Add<AquariumInfoWindow, ModalWindowDetailedAquariumInfoUIV2>();
    windows.Add<EquipmentFiltersWindow, ModalWindowEquipmentFiltersUIV2>();
    // One entry serves several window types: this record carries its type in Kind, and TypeOf
    // calls its Type() instead of reading a constant.
    windows.Add<CreaturesWindow, ModalWindowCreaturesUI>();
    windows.Add<DecorationsWindow, ModalWindowDecorationsUI>();
    windows.Add<StorageWindow, ModalWindowStorageUI>();
}

} // namespace kt7
