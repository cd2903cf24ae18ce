#include "contracts/managers/GalleryImages.h"

#include "contracts/managers/Screenshots.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

namespace {

constexpr NamedText SharingTexts[] = {nullptr, &ILidManager::ErrorCancelled, &ILidManager::ErrorUnknown,
                                      &ILidManager::ErrorNull};

} // namespace

std::shared_ptr<const IString> LoadGalleryImageResultExtensions::GetErrorString(LoadGalleryImageResultResults result,
                                                                                const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr,
                                          &ILidManager::ErrorCancelled,
                                          &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNoPermission,
                                          &ILidManager::ErrorFileNotFound,
                                          &ILidManager::ErrorFileCannotBeRead,
                                          &ILidManager::ErrorFileChooserBusy};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> SaveGalleryImageResultsExtensions::GetErrorString(SaveGalleryImageResultResults result,
                                                                                 const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr, &ILidManager::ErrorCancelled, &ILidManager::ErrorUnknown,
                                          &ILidManager::ErrorNoPermission, &ILidManager::ErrorNull};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> ShareImageResultsExtensions::GetErrorString(ShareImageResultResults result,
                                                                           const IUIContext& uiContext) {
    return ErrorText(SharingTexts, static_cast<int64_t>(result), uiContext);
}
std::shared_ptr<const IString> ShareTextResultsExtensions::GetErrorString(ShareTextResultResults result,
                                                                          const IUIContext& uiContext) {
    return ErrorText(SharingTexts, static_cast<int64_t>(result), uiContext);
}

std::shared_ptr<const IString> GetScreenshotResultsExtensions::GetErrorString(GetScreenshotResults result,
                                                                              const IUIContext& uiContext) {
    static constexpr NamedText texts[] = {nullptr, &ILidManager::ErrorUnknown, &ILidManager::ErrorNull,
                                          &ILidManager::ErrorCurrentlyNotAllowed, &ILidManager::ErrorNotSupported};
    return ErrorText(texts, static_cast<int64_t>(result), uiContext);
}

} // namespace kt7
