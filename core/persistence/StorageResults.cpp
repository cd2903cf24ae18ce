#include "core/persistence/LoadResults.h"
#include "core/persistence/SaveResults.h"
#include "core/texts/IPhrases.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

bool LoadResultExtensions::IsSuccess(LoadResults result) {
    return result >= LoadResults::Okay && result <= LoadResults::OkayCancelled;
}

bool LoadResultExtensions::IsCancel(LoadResults result) { return result == LoadResults::OkayCancelled; }

std::shared_ptr<const IString> LoadResultExtensions::GetErrorString(LoadResults result, const IUIContext& uiContext) {
    const auto text = [&](const char* id) { return uiContext.Phrases()->GetLocalizedString(id); };
    switch (result) {
    case LoadResults::Okay:
    case LoadResults::OkayLoadedBak:
    case LoadResults::OkayLoadedBak2: return DirectString::Empty();
    case LoadResults::OkayCancelled: return text("error.cancelled");
    case LoadResults::FailedNoData: return text("error.nodata");
    case LoadResults::FailedInvalidData: return text("error.invaliddata");
    case LoadResults::FailedUnsupported: return text("error.notsupported");
    default: return text("error.unknown");
    }
}

bool SaveResultExtensions::IsSuccess(SaveResults result) { return result == SaveResults::Okay || IsCancel(result); }
bool SaveResultExtensions::IsCancel(SaveResults result) { return result == SaveResults::OkayCancelled; }

std::shared_ptr<const IString> SaveResultExtensions::GetErrorString(SaveResults result, const IUIContext& uiContext) {
    const auto text = [&](const char* id) { return uiContext.Phrases()->GetLocalizedString(id); };
    switch (result) {
    case SaveResults::Okay: return DirectString::Empty();
    case SaveResults::OkayCancelled: return text("error.cancelled");
    case SaveResults::FailedBinary: return text("error.converttobinary");
    case SaveResults::FailedCopyBakToBak2: return text("error.createbackup2");
    case SaveResults::FailedCopyFileToBak: return text("error.createbackup1");
    case SaveResults::FailedWriteFile: return text("error.writefile");
    case SaveResults::FailedWriteServer: return text("error.writecloud");
    case SaveResults::FailedNoDestinationGiven: return text("error.writenodestination");
    default: return text("error.unknown");
    }
}

} // namespace kt7
