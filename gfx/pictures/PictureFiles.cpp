#include "gfx/pictures/PictureFiles.h"

#include "core/persistence/storages/ITypedBasedStorage.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

constexpr const char* Prefix = "tmb_";
constexpr const char* AnyLook = "_????????.*";

std::string NameOf(const Identifier& id, const std::string& look) {
    return look.empty() ? id.Id() : id.Id() + "_" + look;
}

} // namespace

bool ArePicturesKept() {
    const auto* const manager = Shoalcore::Single<Shoalcore::ShcManager>();
    return manager && manager->persistThumbnails();
}

Identifier MakeThumbId(const Identifier& id) { return Identifier(Prefix + id.Id()); }

Ref<Texture2D> LoadThumbnail(ITextureFileSystemStorage* storage, const Identifier& id, const std::string& look) {
    if (!storage || !ArePicturesKept()) return nullptr;
    auto loaded = storage->LoadNoThrowBlocking(NameOf(id, look));
    return loaded.Success() ? std::move(loaded).Value2() : nullptr;
}

void PersistThumbnail(ITextureFileSystemStorage* storage, const Identifier& id, Texture2D& picture,
                      const std::string& look) {
    if (!storage || !ArePicturesKept()) return;
    if (!look.empty()) DeleteThumbnail(storage, id);
    // Doesn't wait for the file, and ignores failures, since the picture can be drawn again next time.
    (void)storage->SaveNoThrowNonBlocking(&picture, NameOf(id, look));
}

void DeleteThumbnail(ITextureFileSystemStorage* storage, const Identifier& id) {
    if (!storage) return;
    (void)storage->DeleteNoThrow(id.Id());
    (void)storage->DeleteAllExceptNoThrow({}, id.Id() + AnyLook);
}

void DeleteAllThumbnails(ITextureFileSystemStorage* storage) {
    if (storage) (void)storage->DeleteAllExceptNoThrow({}, std::string(Prefix) + "*");
}

} // namespace kt7
