#pragma once

#include "core/persistence/content/TextureCompressorContext.h"
#include "core/persistence/storages/IStorage.h"
#include "platform/scene/Ref.h"

#include <span>

namespace platform {
class Mesh;
class Texture2D;
} // namespace platform

namespace kt7 {

class CompressedTexture;

// What a typed storage needs; copied freely.
struct ITypedBasedStorageContext {
    explicit ITypedBasedStorageContext(const IInjectionManager& injectionManager)
        : StorageContext(injectionManager), TextureCompressorContext(injectionManager) {}
    static ITypedBasedStorageContext Create(const IInjectionManager& injectionManager) {
        return ITypedBasedStorageContext(injectionManager);
    }

    IStorageContext StorageContext;
    kt7::TextureCompressorContext TextureCompressorContext;
};

// Keeps byte blocks, meshes or textures under identifiers. Outcomes are those of IStorage. Loaded meshes and textures
// belong to the caller.
template <class TNative>
class ITypedBasedStorage {
public:
    using Context = ITypedBasedStorageContext;

    virtual ~ITypedBasedStorage() = default;

    virtual std::shared_ptr<IDelayedValue<Result<SaveResults>>> SaveNoThrowNonBlocking(TNative data,
                                                                                       std::string identifier) = 0;
    virtual std::shared_ptr<IDelayedValue<Result<LoadResults, TNative>>>
    LoadNoThrowNonBlocking(std::string identifier) = 0;
    virtual Result<SaveResults> SaveNoThrowBlocking(const TNative& data, const std::string& identifier) = 0;
    virtual Result<LoadResults, TNative> LoadNoThrowBlocking(const std::string& identifier) = 0;
    virtual Result<bool> ExistsNoThrow(const std::string& identifier) = 0;
    virtual Result<> DeleteNoThrow(const std::string& identifier) = 0;
    // Everything that matches the pattern but these; without a pattern, what this storage wrote.
    virtual Result<> DeleteAllExceptNoThrow(std::span<const std::string> identifiers,
                                            const std::string& allFilesPattern = {}) = 0;
};

// One with files in a folder.
template <class TNative>
class ITypedBasedFileStorage : public virtual ITypedBasedStorage<TNative> {
public:
    virtual File GetFile(const std::string& identifier) const = 0;
    virtual const kt7::Folder& Folder() const = 0;
};

// Also hands its textures over as they are stored, without decoding them.
class ITextureStorage : public virtual ITypedBasedStorage<platform::Ref<platform::Texture2D>> {
public:
    virtual Result<LoadResults, Loaded<CompressedTexture>>
    LoadPersistableNoThrowBlocking(const std::string& identifier) = 0;
    virtual Result<SaveResults> SavePersistableNoThrowBlocking(const CompressedTexture& data,
                                                               const std::string& identifier) = 0;
};

class ITextureFileSystemStorage : public virtual ITextureStorage,
                                  public virtual ITypedBasedFileStorage<platform::Ref<platform::Texture2D>> {};

} // namespace kt7
