#pragma once

#include "platform/base/NamedEnum.h"

// Don't give new values numbers that are missing here: these may have belonged to values that no longer exist.
namespace Shoalcore {

// The part of the body that a TextureData describes.
PLATFORM_ENUM(TextureDataType, int32_t, FishBody, PectoralFin = 2, Eye, Extension, DefaultFin, InnerMouth, InnerGill,
              Undefined)

// Groups of markings. A hybrid inherits most groups from one parent, and Patt from one or both. It never inherits
// markings with the tag VOLAT.
PLATFORM_ENUM(TextureTag, int32_t, VOLAT, Back = 1000, Patt = 3000, Refin = 6000, Nose = 7000, Head = 7100, SdLn = 7200,
              TailC = 7300, Mouth = 7400, CrMisc = 10000, CrArm = 11000, CrLeg1 = 12000, CrLeg2 = 13000, CrLeg3 = 14000,
              CrLeg4 = 15000, CrMouth = 16000, CrTail = 17000, CrEye = 18000)

PLATFORM_ENUM(Orientation, int32_t, Default, FlipX, FlipY, Rotate90, Rotate180, Rotate270)

PLATFORM_ENUM(BlendMode, int32_t, Default, Add, SoftAdd, Mult, AlphaInverted)

PLATFORM_ENUM(PatternType, int32_t, None, Pattern, Noise, Scratch, Seam, Scale, Individual, Crab)

PLATFORM_ENUM(PatternColorChannel, int32_t, R, G, B, A)

} // namespace Shoalcore
