/*
 * Registers the four dialog views as content types and ties each record type to the view that
 * shows it. A new dialog needs a line in both functions.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"
#include "ui/windows/dialogs/OperationDialogs.h"

namespace kt7 {

using SaleView = ModalWindowMonetaryOperationConfirmationUIWithDetailsV2;

void RegisterDialogTypes(platform::Content& content) {
    content.AddType<ModalWindowTextOnlyV2UI>();
    content.AddType<SaleView>();
    content.AddType<ModalWindowPleaseWaitUI>();
    content.AddType<ModalWindowWelcomeUI>();
}

void AddDialogWindows(Windows& windows) {
    // The record comes first, then the view, whose ModalWindowUI base must name the same record.
    windows.Add<MessageWindow, ModalWindowTextOnlyV2UI>();
    windows.Add<SaleWindow, SaleView>();
    windows.Add<PleaseWaitWindow, ModalWindowPleaseWaitUI>();
    windows.Add<WelcomeWindow, ModalWindowWelcomeUI>();
}

} // namespace kt7
