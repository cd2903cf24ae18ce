#pragma once

#include "platform/drawing/Texture.h"
#include "platform/scene/Object.h"

namespace platform {
class Transform;
}

namespace Shoalcore {

// Ends an object, at once for those who look for it. With a component its scene object is switched off, unless that
// lives on without it, as with colliders, bodies, joints and renderers. Nothing happens for none.
void DestroyEngineObject(platform::Object* object);

// Unused assets go at the end of the frame.
void CollectGarbage();

// A copy that the processor can read; the caller's.
platform::Ref<platform::Texture2D> RenderTextureToRAM(const platform::RenderTexture& texture,
                                                      platform::TextureFormat format);

// After the sky or its light has changed.
void RefreshSkybox();

} // namespace Shoalcore
