#pragma once

#include "core/callbacks/Action.h"
#include "core/identifiers/Identifier.h"
#include "engine/base/CreatureThumbnails.h"

#include <memory>

namespace kt7 {

class ITextureFileSystemStorage;
class Species;
struct MadeSprite;

// The file of a creature's picture. If Id is None, there is no file.
struct CreaturePictureFile {
    // Returns the storage for the file, or null if the game doesn't exist any more.
    Func<ITextureFileSystemStorage*> Storage;

    Identifier Id = Identifier::None;
    bool MayWrite = true;
};

inline constexpr int LargeCreaturePicture = 1024; // pixels

// Returns a picture that is transparent until it has been loaded from the file or drawn, in a later frame. Empty if
// `species` is null.
MadeSprite MakeCreatureSprite(const std::shared_ptr<Species>& species, const Shoalcore::ThumbnailLook& look,
                              const CreaturePictureFile& file);

// Creates only the picture's file, in one of the next frames. Does nothing if the file exists.
void MakeCreatureFile(const std::shared_ptr<Species>& species, const CreaturePictureFile& file);

} // namespace kt7
