#include "support/core/BareUIContext.h"

#include "core/async/DelayedValueContext.h"
#include "core/observables/ObservableObjectBase.h"
#include "core/persistence/content/TextureCompressorContext.h"
#include "core/persistence/files/Folder.h"

#include <stdexcept>

namespace tests {

namespace {

[[noreturn]] void Missing() { throw std::logic_error("this stand-in has no managers for that"); }

} // namespace

kt7::ObservableObjectBaseContext BareUIContext::ObservableObjectContext() const { Missing(); }
kt7::DelayedValueContext BareUIContext::DelayedValueContext() const { Missing(); }
kt7::FolderContext BareUIContext::FolderContext() const { Missing(); }
kt7::TextureCompressorContext BareUIContext::TextureCompressorContext() const { Missing(); }
kt7::BackKeyHandlerResults BareUIContext::OnBackKeyPressedInMainMenu() { Missing(); }

} // namespace tests
