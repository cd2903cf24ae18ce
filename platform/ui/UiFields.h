#pragma once

#include "platform/content/Assets.h"
#include "platform/content/Content.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/World.h"

namespace platform {

// In JSON, a sprite is given by its path, such as "pictures/ui#Bubble".
template <>
struct FieldKind<Sprite> {
    static void Read(const Json& json, Sprite& value, FieldReader& reader) {
        std::string path;
        FieldKind<std::string>::Read(json, path, reader);
        if (path.empty()) return;
        const Sprite* sprite = reader.Content().Load<Sprite>(path);
        if (!sprite) return reader.Fail("there is no picture \"" + path + "\"");
        value = *sprite;
        value.Name = path;
    }
    static Json Write(const Sprite& value, const Sprite&) { return value.Name.empty() ? Json() : Json(value.Name); }
};

} // namespace platform
