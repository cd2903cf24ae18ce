#pragma once

#include "platform/content/Assets.h"
#include "platform/content/Record.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// Two patterns for the surface of a generated decoration, loaded on demand. Most generators paint textures from them;
// bamboo and sea fans use the pictures as they are.
struct DecorationMaterialDefinition : platform::Record {
    platform::Asset<platform::Texture2D> texture1Color; // alpha: height
    platform::Asset<platform::Texture2D> texture1Normal;
    bool texture1SizeIsRelative = true; // texture1Size is in percent of the decoration's size, not in cm
    float texture1Size = 50;            // of one tile
    float texture1HeightMin = 0, texture1HeightMax = 1;
    float texture1Angle = 0; // degrees
    platform::Asset<platform::Texture2D> texture2Color;
    platform::Asset<platform::Texture2D> texture2Normal;
    bool texture2SizeIsRelative = true;
    float texture2Size = 50;
    float texture2HeightMin = 0, texture2HeightMax = 1;
    float texture2Angle = 0;
    float mixAmount = 0.5f;          // share of the second pattern
    bool texture2NeedsLight = false; // the second pattern grows like moss: on upper sides, first in hollows
    float relief = 1;                // strength of both normal textures
    // Optional fine detail, without which large decorations would look blurred to a diver.
    platform::Asset<platform::Texture2D> grain;
    float grainSize = 30; // cm that one tile covers

    static void Describe(platform::Fields<DecorationMaterialDefinition>& f);
};

} // namespace Shoalcore
