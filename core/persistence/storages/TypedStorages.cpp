#include "core/persistence/storages/TypedStorages.h"

#include "core/persistence/content/TextureCompressor.h"
#include "core/persistence/files/FileSystemHelper.h"
#include "core/persistence/storages/SimpleFileSystemStorage.h"
#include "core/persistence/storages/StorageAnswers.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"

#include <filesystem>
#include <set>

namespace kt7 {

TypedStoragePlace::TypedStoragePlace(const IStorageContext& context, kt7::Folder folder,
                                     PersistenceOptions persistenceOption)
    : Storage(std::make_shared<SimpleFileSystemStorage>(context, folder, persistenceOption)),
      Folder(std::move(folder)) {}

TypedStoragePlace::TypedStoragePlace(const IStorageContext& context, PersistenceOptions persistenceOption)
    : Storage(std::make_shared<CloudStorageDummy>(context, persistenceOption)) {}

template <class TNative, class TPersistable>
TypeBasedStorageBase<TNative, TPersistable>::TypeBasedStorageBase(ITypedBasedStorageContext context,
                                                                  std::string extension, TypedStoragePlace place)
    : context_(std::move(context)), extension_(std::move(extension)), place_(std::move(place)) {}

template <class TNative, class TPersistable>
Result<SaveResults> TypeBasedStorageBase<TNative, TPersistable>::SaveNoThrowBlocking(const TNative& data,
                                                                                     const std::string& identifier) {
    const Result<TPersistable> persistable = FromNative(data);
    if (!persistable.Success()) return Answer(SaveResults::FailedUnknown, persistable.Exception());
    CancelWriting(identifier);
    return Storage().SaveNoThrowBlocking(persistable.Value(), GetFile(identifier));
}

template <class TNative, class TPersistable>
Result<LoadResults, TNative>
TypeBasedStorageBase<TNative, TPersistable>::LoadNoThrowBlocking(const std::string& identifier) {
    using Answer = Result<LoadResults, TNative>;
    FinishWriting(identifier);
    const auto loaded = Storage().template LoadNoThrowBlocking<TPersistable>(GetFile(identifier));
    if (!loaded.Value2().Has()) return Answer::OfFirst(loaded.Value1(), loaded.Exception());
    Result<TNative> native = FromPersistable(*loaded.Value2());
    if (!native.Success()) return Answer::OfFirst(LoadResults::FailedUnknown, native.Exception());
    return Answer::Of(loaded.Value1(), std::move(native).Value());
}

template <class TNative, class TPersistable>
std::shared_ptr<IDelayedValue<Result<SaveResults>>>
TypeBasedStorageBase<TNative, TPersistable>::SaveNoThrowNonBlocking(TNative data, std::string identifier) {
    return RunNonBlocking<Result<SaveResults>>(
        context_.StorageContext.DelayedValueContext,
        [self = Hold(this), data = std::move(data), identifier = std::move(identifier)](const auto& report) {
            report(self->SaveNoThrowBlocking(data, identifier));
        });
}

template <class TNative, class TPersistable>
std::shared_ptr<IDelayedValue<Result<LoadResults, TNative>>>
TypeBasedStorageBase<TNative, TPersistable>::LoadNoThrowNonBlocking(std::string identifier) {
    return RunNonBlocking<Result<LoadResults, TNative>>(
        context_.StorageContext.DelayedValueContext,
        [self = Hold(this), identifier = std::move(identifier)](const auto& report) {
            report(self->LoadNoThrowBlocking(identifier));
        });
}

template <class TNative, class TPersistable>
Result<bool> TypeBasedStorageBase<TNative, TPersistable>::ExistsNoThrow(const std::string& identifier) {
    FinishWriting(identifier);
    return Storage().ExistsNoThrow(GetFile(identifier), PersistableBase::GetErrorUseCase<TPersistable>());
}

template <class TNative, class TPersistable>
Result<> TypeBasedStorageBase<TNative, TPersistable>::DeleteNoThrow(const std::string& identifier) {
    CancelWriting(identifier);
    return Storage().DeleteNoThrow(GetFile(identifier), PersistableBase::GetErrorUseCase<TPersistable>());
}

template <class TNative, class TPersistable>
Result<> TypeBasedStorageBase<TNative, TPersistable>::DeleteAllExceptNoThrow(std::span<const std::string> identifiers,
                                                                             const std::string& allFilesPattern) {
    const ErrorUseCases useCase = PersistableBase::GetErrorUseCase<TPersistable>();
    if (!place_.Folder) return Result<>::Fail("Unsupported operation", useCase);
    return NoThrow(useCase, [&] {
        const FolderContext& folders = context_.StorageContext.FolderContext;
        std::set<std::string> kept;
        for (const std::string& identifier : identifiers) kept.insert(NameOf(identifier));
        const std::string pattern = allFilesPattern.empty() ? File::GetWildcard(extension_) : allFilesPattern;
        writes_.Cancel(
            [&](const std::string& file) { return FileSystemHelper::Matches(file, pattern) && !kept.contains(file); });
        for (const std::string& path : FileSystemHelper::GetAllFiles(Folder().GetFullFolder(folders), pattern))
            if (!kept.contains(std::filesystem::path(path).filename()))
                (void)FileSystemHelper::DeleteNoThrow(path, ErrorUseCases::Disk);
    });
}

template <class TNative, class TPersistable>
std::shared_ptr<IDelayedValue<Result<SaveResults>>>
TypeBasedStorageBase<TNative, TPersistable>::SaveLater(const std::string& identifier, DelayedWrites::Write write) {
    const std::string file = NameOf(identifier);
    writes_.Add(file, std::move(write));
    return RunNonBlocking<Result<SaveResults>>(
        context_.StorageContext.DelayedValueContext,
        [self = Hold(this), file](const auto& report) { report(self->writes_.Do(file)); });
}

template <class TNative, class TPersistable>
void TypeBasedStorageBase<TNative, TPersistable>::CancelWriting(const std::string& identifier) {
    writes_.Cancel([name = NameOf(identifier)](const std::string& file) { return file == name; });
}

template class TypeBasedStorageBase<Bytes, StoredBytes>;
template class TypeBasedStorageBase<MeshReference, StoredMesh>;
template class TypeBasedStorageBase<TextureReference, CompressedTexture>;

BytesStorageBase::BytesStorageBase(ITypedBasedStorageContext context, TypedStoragePlace place)
    : TypeBasedStorageBase(std::move(context), "bytes", std::move(place)) {}
Result<StoredBytes> BytesStorageBase::FromNative(const Bytes& native) {
    return Result<StoredBytes>::Of(StoredBytes(native));
}
Result<Bytes> BytesStorageBase::FromPersistable(const StoredBytes& persistable) {
    return Result<Bytes>::Of(persistable.Data);
}

MeshStorageBase::MeshStorageBase(ITypedBasedStorageContext context, TypedStoragePlace place)
    : TypeBasedStorageBase(std::move(context), "mesh", std::move(place)) {}
Result<StoredMesh> MeshStorageBase::FromNative(const MeshReference& native) {
    return Result<StoredMesh>::Of(StoredMesh(native));
}
Result<MeshReference> MeshStorageBase::FromPersistable(const StoredMesh& persistable) {
    return Result<MeshReference>::Of(persistable.Mesh);
}

TextureStorageBase::TextureStorageBase(ITypedBasedStorageContext context, TypedStoragePlace place,
                                       TextureStorageSettings settings)
    : TypeBasedStorageBase(std::move(context), "tex", std::move(place)), settings_(settings) {}
Result<CompressedTexture> TextureStorageBase::FromNative(const TextureReference& native) {
    return TextureCompressor::CompressUncompressedReadableNoThrow(Context().TextureCompressorContext, native,
                                                                  settings_.Format, settings_.AlphaInfo);
}
Result<TextureReference> TextureStorageBase::FromPersistable(const CompressedTexture& persistable) {
    return TextureCompressor::CreateFromCompressedNoThrow(Context().TextureCompressorContext, persistable,
                                                          settings_.MarkLoadedTextureNonReadable);
}

std::shared_ptr<IDelayedValue<Result<SaveResults>>> TextureStorageBase::SaveNoThrowNonBlocking(TextureReference data,
                                                                                               std::string identifier) {
    const bool fits =
        data && data->IsReadable() && int64_t(data->Width()) * data->Height() <= TextureCompressor::MaxPixels;
    if (!fits || settings_.Format != TextureFormats::Png) // also reports what is wrong with the texture
        return TypeBasedStorageBase::SaveNoThrowNonBlocking(std::move(data), std::move(identifier));
    return SaveLater(identifier, [this, file = GetFile(identifier), width = data->Width(), height = data->Height(),
                                  pixels = data->Pixels()] {
        return Storage().SaveNoThrowBlocking(
            CompressedTexture(settings_.Format, settings_.AlphaInfo, platform::EncodePng(width, height, pixels),
                              static_cast<uint16_t>(width), static_cast<uint16_t>(height)),
            file);
    });
}

Result<LoadResults, Loaded<CompressedTexture>>
TextureStorageBase::LoadPersistableNoThrowBlocking(const std::string& identifier) {
    FinishWriting(identifier);
    return Storage().LoadNoThrowBlocking<CompressedTexture>(GetFile(identifier));
}

Result<SaveResults> TextureStorageBase::SavePersistableNoThrowBlocking(const CompressedTexture& data,
                                                                       const std::string& identifier) {
    CancelWriting(identifier);
    return Storage().SaveNoThrowBlocking(data, GetFile(identifier));
}

} // namespace kt7
