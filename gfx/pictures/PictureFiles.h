#pragma once

#include "core/identifiers/Identifier.h"
#include "platform/drawing/Texture.h"

#include <string>

namespace kt7 {

class ITextureFileSystemStorage;

// Files of pictures that are slow to draw. They are only used if the engine is set to keep them (ArePicturesKept).
// `look` is a hash of what the picture shows: a file with another hash isn't found, and is replaced when the picture is
// next saved.

bool ArePicturesKept();                       // whether pictures are saved to files at all
Identifier MakeThumbId(const Identifier& id); // "tmb_" + id

platform::Ref<platform::Texture2D> LoadThumbnail(ITextureFileSystemStorage* storage, const Identifier& id,
                                                 const std::string& look = {}); // null if there is no such file
void PersistThumbnail(ITextureFileSystemStorage* storage, const Identifier& id, platform::Texture2D& picture,
                      const std::string& look = {});
void DeleteThumbnail(ITextureFileSystemStorage* storage, const Identifier& id); // whatever its look is
void DeleteAllThumbnails(ITextureFileSystemStorage* storage);

} // namespace kt7
