#pragma once

#include "core/callbacks/Action.h"
#include "core/identifiers/Identifier.h"
#include "platform/drawing/Sprite.h"

#include <cstdint>
#include <memory>
#include <span>

namespace platform {
class Camera;
}

namespace kt7 {

enum class IDynamicThumbnailUIStates : int32_t;
class GfxParameters;
class I2DThumbnailInfo;
class IDynamicThumbnail;

// The picture of a thumbnail. If it is `Owned`, the thumbnail destroys its texture.
struct MadeSprite {
    platform::Sprite Sprite;
    bool Owned = false;
};
// Makes a sprite of the whole texture. Empty if `picture` is null.
MadeSprite SpriteOver(platform::Texture2D* picture, bool owned);

// Data for a habitat's map. Positions run from 0 to 1, from left to right and from bottom to top. After the habitat is
// destroyed, the functions return empty or default values.
class IMapSource {
public:
    virtual ~IMapSource();

    virtual platform::Vector2 RelativeDiverPosition() = 0;
    virtual platform::Vector2 DiverVector() = 0; // the direction in which the diver looks
    virtual platform::Camera* DiverCamera() = 0; // null while the habitat isn't shown
    virtual platform::Ref<platform::Texture> Minimap() = 0;
    virtual IDynamicThumbnailUIStates MapRotation() = 0;
    // Writes the positions of what the diver looks for to `hints`, as many as fit, and returns their number. x and y
    // are the position on the map, z is the height in the habitat from 0 to 1.
    virtual int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) = 0;
};

// Creates pictures for the UI and manages their files: textures whose names begin with "tmb_", in the game's storage
// or, for natural kinds of creatures, in the one that all games share.
class IPictures {
public:
    using Maker = Func<MadeSprite>; // creates the picture when it is needed; may return an empty sprite

    virtual ~IPictures();

    // Describes a picture that `make` creates when it is first shown. If `kept`, the picture stays in the cache for a
    // while after its last use.
    virtual std::shared_ptr<I2DThumbnailInfo> MakeInfo(const Maker& make, bool kept = true) = 0;
    // Replaces the picture, also where it is shown now.
    virtual void Replace(I2DThumbnailInfo& info, const Maker& make) = 0;

    // The picture files of a game. Load returns null if there is no such file. DeleteAll also deletes those that all
    // games share.
    virtual platform::Ref<platform::Texture2D> Load(GfxParameters& parameters, const Identifier& id) = 0;
    virtual void Save(GfxParameters& parameters, const Identifier& id, platform::Texture2D& picture) = 0;
    virtual void Delete(GfxParameters& parameters, const Identifier& id) = 0;
    virtual void DeleteAll(GfxParameters& parameters) = 0;

    // MakeCrossbreed creates the picture file of a hybrid's kind in a later frame. ForgetCrossbreed deletes the file
    // and removes the kind from the catalogue.
    virtual void MakeCrossbreed(GfxParameters& parameters, const Identifier& kind) = 0;
    virtual void ForgetCrossbreed(GfxParameters& parameters, const Identifier& kind) = 0;

    virtual std::shared_ptr<IDynamicThumbnail> MakeHabitatMap(std::shared_ptr<IMapSource> source) = 0;
};

} // namespace kt7
