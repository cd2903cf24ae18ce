/*
 * Holds links to the three textures of a plant, and lists them for the content system through
 * Describe.
 */
#pragma once

#include "platform/content/Assets.h"
#include "platform/content/Record.h"
#include "platform/drawing/Texture.h"

namespace QVPlantEditor {

struct PlantTextures : platform::Record {
    platform::Asset<platform::Texture2D> mainTexture, normalTexture, sickTexture;

    static void Describe(platform::Fields<PlantTextures>& f);
};

} // namespace QVPlantEditor
