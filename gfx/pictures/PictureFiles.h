#pragma once

#include "core/identifiers/Identifier.h"
#include "platform/drawing/Texture.h"

#include <string>

namespace kt7 {

class ITextureFileSystemStorage;

// The files of pictures that cost time to make, while the engine is set to keep them. A look is what the picture shows:
// one with another look isn't found, and a new one takes its place.

bool ArePicturesKept();                       // from one start to the next
Identifier MakeThumbId(const Identifier& id); // "tmb_" + id

platform::Ref<platform::Texture2D> LoadThumbnail(ITextureFileSystemStorage* storage, const Identifier& id,
                                                 const std::string& look = {}); // none without a file
void PersistThumbnail(ITextureFileSystemStorage* storage, const Identifier& id, platform::Texture2D& picture,
                      const std::string& look = {});
void DeleteThumbnail(ITextureFileSystemStorage* storage, const Identifier& id); // in all looks
void DeleteAllThumbnails(ITextureFileSystemStorage* storage);

} // namespace kt7
