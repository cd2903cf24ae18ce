#pragma once

#include "platform/drawing/Texture.h"
#include "platform/scene/Object.h"

namespace platform {
class Transform;
}

namespace Shoalcore {

// Destroys an object; references to it are null at once. If it is a component other than a renderer, collider, rigid
// body or joint, also deactivates its scene object.
void DestroyEngineObject(platform::Object* object);

// Frees temporary textures that nobody uses, before the next frame is drawn.
void CollectGarbage();

// Copies a texture to main memory. The copy belongs to the caller.
platform::Ref<platform::Texture2D> RenderTextureToRAM(const platform::RenderTexture& texture,
                                                      platform::TextureFormat format);

// Updates the reflections of the sky. Call it after the sky or its light has changed.
void RefreshSkybox();

} // namespace Shoalcore
