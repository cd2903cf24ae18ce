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

// What a thumbnail shows. An owned one ends, with its texture, when nobody shows it any more.
struct MadeSprite {
    platform::Sprite Sprite;
    bool Owned = false;
};
// The whole texture; nothing for none.
MadeSprite SpriteOver(platform::Texture2D* picture, bool owned);

// What a diver's map shows. Points run from 0 to 1 across and up. Answers nothing once the habitat is gone.
class IMapSource {
public:
    virtual ~IMapSource();

    virtual platform::Vector2 RelativeDiverPosition() = 0;
    virtual platform::Vector2 DiverVector() = 0; // where he looks
    virtual platform::Camera* DiverCamera() = 0; // or none
    virtual platform::Ref<platform::Texture> Minimap() = 0;
    virtual IDynamicThumbnailUIStates MapRotation() = 0;
    // Fills the hints from the front and answers how many there are.
    virtual int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) = 0;
};

// Pictures for the UI, and their files, which begin with "tmb_" and lie among the game's textures.
class IPictures {
public:
    using Maker = Func<MadeSprite>; // runs when the picture is first shown; without a sprite nothing is

    virtual ~IPictures();

    // Kept: the sprite stays in the cache for a while after its last use.
    virtual std::shared_ptr<I2DThumbnailInfo> MakeInfo(const Maker& make, bool kept = true) = 0;
    // Also where it is shown now.
    virtual void Replace(I2DThumbnailInfo& info, const Maker& make) = 0;

    // None without a file.
    virtual platform::Ref<platform::Texture2D> Load(GfxParameters& parameters, const Identifier& id) = 0;
    virtual void Save(GfxParameters& parameters, const Identifier& id, platform::Texture2D& picture) = 0;
    virtual void Delete(GfxParameters& parameters, const Identifier& id) = 0;
    virtual void DeleteAll(GfxParameters& parameters) = 0;

    // The file of a crossbreed, which its kind shows in lists.
    virtual void MakeCrossbreed(GfxParameters& parameters, const Identifier& kind) = 0;
    virtual void ForgetCrossbreed(GfxParameters& parameters, const Identifier& kind) = 0;

    virtual std::shared_ptr<IDynamicThumbnail> MakeHabitatMap(std::shared_ptr<IMapSource> source) = 0;
};

} // namespace kt7
