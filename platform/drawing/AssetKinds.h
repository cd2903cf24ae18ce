#pragma once

#include <span>
#include <string>

namespace platform {

class Content;

// Lets Content load these types of asset:
// Texture2D    NAME.webp, .png, .jpg or .jpeg
// Sprite       such a picture as a whole, or a part of it, "icons/ui#heart": icons/ui.json lists the parts as
//              { "heart": { "area": [x, y, width, height], "borders": [left, bottom, right, top], "pivot": [x, y],
//                           "pixelsPerUnit": 2 } }; only the area is required
// CubeTexture  NAME.cube: { "faces": ["right", "left", "top", "bottom", "front", "back"] }, paths of textures
// Material     NAME.material: { "shader": "Lit", "values": { "_Color": "#ffcc00", "_MainTex": "textures/sand" },
//              "keywords": ["MOSS"], "off": ["Always"], "queue": 2450, "instanced": true }
void AddPictureKinds(Content& content);

std::span<const std::string> PictureExtensions(); // with their dots

} // namespace platform
