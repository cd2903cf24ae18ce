#pragma once

#include "core/async/DelayedValueContext.h"
#include "core/persistence/BytePersister.h"
#include "core/persistence/files/FileLayer.h"
#include "core/persistence/files/Folder.h"

namespace kt7 {

struct IStorageContext {
    explicit IStorageContext(const IInjectionManager& injectionManager);
    static IStorageContext Create(const IInjectionManager& injectionManager) {
        return IStorageContext(injectionManager);
    }

    IEngineManager* EngineManager() const { return FolderContext.EngineManager(); }
    IThreadingManager* ThreadingManager() const { return DelayedValueContext.ThreadingManager(); }

    kt7::FolderContext FolderContext;
    kt7::BytePersisterContext BytePersisterContext;
    kt7::DelayedValueContext DelayedValueContext;
    IFileLayer* Files = &SystemFiles();
};

} // namespace kt7
