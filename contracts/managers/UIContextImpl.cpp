#include "contracts/managers/UIContextImpl.h"

#include "contracts/texts/ILidManager.h"
#include "core/async/DelayedValueContext.h"
#include "core/engine/IEngineManager.h"
#include "core/observables/ObservableObjectBase.h"
#include "core/persistence/content/TextureCompressorContext.h"
#include "core/persistence/files/Folder.h"

namespace kt7 {

std::unique_ptr<IUIContext> UIContextImpl::Create(const IInjectionManager& injectionManager) {
    return std::make_unique<UIContextImpl>(injectionManager);
}

UIContextImpl::~UIContextImpl() = default;

IPhrases* UIContextImpl::Phrases() const { return LidManager(); }
IEngineUIManager* UIContextImpl::EngineUIManager() const { return Get<IEngineManager>(); }

ObservableObjectBaseContext UIContextImpl::ObservableObjectContext() const {
    return ObservableObjectBaseContext(injectionManager_);
}

// Made anew each time: the first context stands before there are managers.
DelayedValueContext UIContextImpl::DelayedValueContext() const { return kt7::DelayedValueContext(injectionManager_); }
FolderContext UIContextImpl::FolderContext() const { return kt7::FolderContext(injectionManager_); }
TextureCompressorContext UIContextImpl::TextureCompressorContext() const {
    return kt7::TextureCompressorContext(injectionManager_);
}

} // namespace kt7
