#pragma once

#include "platform/base/NamedEnum.h"

// Some numbers are free: what they stood for is gone.
namespace Shoalcore {

// The part of the body that a texture description belongs to.
PLATFORM_ENUM(TextureDataType, int32_t, FishBody, PectoralFin = 2, Eye, Extension, DefaultFin, InnerMouth, InnerGill,
              Undefined)

// Markings of one group vary alike among the creatures of a species, and crossbreeds take them from one parent.
// VOLAT: made by the engine itself, or unusable.
PLATFORM_ENUM(TextureTag, int32_t, VOLAT, Back = 1000, Patt = 3000, Refin = 6000, Nose = 7000, Head = 7100, SdLn = 7200,
              TailC = 7300, Mouth = 7400, CrMisc = 10000, CrArm = 11000, CrLeg1 = 12000, CrLeg2 = 13000, CrLeg3 = 14000,
              CrLeg4 = 15000, CrMouth = 16000, CrTail = 17000, CrEye = 18000)

// How a pattern lies within its marking.
PLATFORM_ENUM(Orientation, int32_t, Default, FlipX, FlipY, Rotate90, Rotate180, Rotate270)

PLATFORM_ENUM(BlendMode, int32_t, Default, Add, SoftAdd, Mult, AlphaInverted)

PLATFORM_ENUM(PatternType, int32_t, None, Pattern, Noise, Scratch, Seam, Scale, Individual, Crab)

// The channel of a picture that holds a pattern.
PLATFORM_ENUM(PatternColorChannel, int32_t, R, G, B, A)

} // namespace Shoalcore
