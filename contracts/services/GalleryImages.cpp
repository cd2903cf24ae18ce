#include "contracts/services/GalleryImages.h"

#include "contracts/screen/Screenshots.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

namespace {

template <class TResults>
constexpr ErrorTexts<TResults> SharingTexts({{TResults::Success, nullptr},
                                             {TResults::Cancelled, &ILidManager::ErrorCancelled},
                                             {TResults::ErrorUnknown, &ILidManager::ErrorUnknown},
                                             {TResults::ErrorNull, &ILidManager::ErrorNull}});

} // namespace

std::shared_ptr<const IString> LoadGalleryImageResultExtensions::GetErrorString(LoadGalleryImageResultResults result,
                                                                                const IUIContext& uiContext) {
    using enum LoadGalleryImageResultResults;
    static constexpr ErrorTexts<LoadGalleryImageResultResults> texts(
        {{Success, nullptr},
         {Cancelled, &ILidManager::ErrorCancelled},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNoPermission, &ILidManager::ErrorNoPermission},
         {ErrorFileNotFound, &ILidManager::ErrorFileNotFound},
         {ErrorFileCannotBeRead, &ILidManager::ErrorFileCannotBeRead},
         {ErrorFileChooserBusy, &ILidManager::ErrorFileChooserBusy}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> SaveGalleryImageResultsExtensions::GetErrorString(SaveGalleryImageResultResults result,
                                                                                 const IUIContext& uiContext) {
    using enum SaveGalleryImageResultResults;
    static constexpr ErrorTexts<SaveGalleryImageResultResults> texts(
        {{Success, nullptr},
         {Cancelled, &ILidManager::ErrorCancelled},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNoPermission, &ILidManager::ErrorNoPermission},
         {ErrorNull, &ILidManager::ErrorNull}});
    return ErrorText(texts, result, uiContext);
}

std::shared_ptr<const IString> ShareImageResultsExtensions::GetErrorString(ShareImageResultResults result,
                                                                           const IUIContext& uiContext) {
    return ErrorText(SharingTexts<ShareImageResultResults>, result, uiContext);
}
std::shared_ptr<const IString> ShareTextResultsExtensions::GetErrorString(ShareTextResultResults result,
                                                                          const IUIContext& uiContext) {
    return ErrorText(SharingTexts<ShareTextResultResults>, result, uiContext);
}

std::shared_ptr<const IString> GetScreenshotResultsExtensions::GetErrorString(GetScreenshotResults result,
                                                                              const IUIContext& uiContext) {
    using enum GetScreenshotResults;
    static constexpr ErrorTexts<GetScreenshotResults> texts(
        {{Success, nullptr},
         {ErrorUnknown, &ILidManager::ErrorUnknown},
         {ErrorNull, &ILidManager::ErrorNull},
         {ErrorCurrentlyNotAllowed, &ILidManager::ErrorCurrentlyNotAllowed},
         {ErrorNotSupported, &ILidManager::ErrorNotSupported}});
    return ErrorText(texts, result, uiContext);
}

} // namespace kt7
