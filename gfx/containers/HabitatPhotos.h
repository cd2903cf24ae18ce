#pragma once

#include "contracts/missions/HabitatTakePictureRatings.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

#include <optional>
#include <string>

namespace platform {
class Camera;
class Texture2D;
} // namespace platform

namespace Shoalcore {
class IFish;
class IHabitat;
} // namespace Shoalcore

namespace kt7 {

// Rates what the diver's camera sees now. Each `screenRect` is in pixels; without it the whole screen counts.
class HabitatPhotos {
public:
    HabitatPhotos(const Shoalcore::IHabitat& habitat, const platform::Camera& camera, platform::Vector2 screenSize)
        : habitat_(habitat), camera_(camera), screen_(screenSize) {}

    bool Shows(const std::string& species, const std::optional<platform::Rect>& screenRect) const;
    HabitatTakePictureRatings Rate(const std::string& species, const std::optional<platform::Rect>& screenRect) const;

    // Returns the part of the picture inside `screenRect`, and destroys the picture.
    static platform::Ref<platform::Texture2D> Cut(const platform::Ref<platform::Texture2D>& picture,
                                                  const platform::Rect& screenRect, platform::Vector2 screenSize);

private:
    // Returns the nearest visible fish of the species inside `view` (in shares of the screen), or null.
    Shoalcore::IFish* Find(const std::string& species, const platform::Rect& view) const;

    const Shoalcore::IHabitat& habitat_;
    const platform::Camera& camera_;
    const platform::Vector2 screen_;
};

} // namespace kt7
