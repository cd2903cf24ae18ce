#pragma once

#include "core/callbacks/Action.h"
#include "core/identifiers/Identifier.h"
#include "engine/base/CreatureThumbnails.h"

#include <memory>

namespace kt7 {

class ITextureFileSystemStorage;
class Species;
struct MadeSprite;

// Where a creature's picture is kept. None: nowhere.
struct CreaturePictureFile {
    Func<ITextureFileSystemStorage*> Storage; // asked when the picture's turn comes; none once the game is gone
    Identifier Id = Identifier::None;
    bool MayWrite = true;
};

inline constexpr int LargeCreaturePicture = 1024; // pixels

// Transparent at first: the creature appears in it as soon as a frame has time for it.
MadeSprite MakeCreatureSprite(const std::shared_ptr<Species>& species, const Shoalcore::ThumbnailLook& look,
                              const CreaturePictureFile& file);

// Only its file, for when it is shown; nothing when there is one.
void MakeCreatureFile(const std::shared_ptr<Species>& species, const CreaturePictureFile& file);

} // namespace kt7
