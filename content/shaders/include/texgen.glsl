// Draws patterns on generated textures. A pattern is one colour channel of a part of an atlas; the texture of a body
// part has coordinates from 0 to 1. Results have premultiplied alpha.
@property texture _MainTex white
@property vector _TexStart 0 0 0 0        // position of the pattern in its atlas
@property vector _TexDimension 1 1 0 0
@property vector _ChannelMult 1 0 0 0     // selects its colour channel
@property float _Alpha 1
@property float _Invert 1                 // -1: inverts the pattern
@property int _SrcBlend 1
@property int _DstBlend 10

#ifdef FRAGMENT

float Picked(vec4 texel, vec4 channel) {
  float m = clamp(dot(texel, channel), 0.0, 1.0);
  return _Invert < 0.0 ? 1.0 - m : m;
}

// Limits coordinates to the pattern, so that its neighbours in the atlas aren't visible.
vec2 Inside(vec2 uv) { return clamp(uv, _TexStart.xy, _TexStart.xy + _TexDimension.xy); }

// Samples a repeating pattern. The derivatives are taken before the coordinates are wrapped, as there would be a seam
// otherwise. They are limited to the border of 8 texels around each pattern.
vec4 Repeated(sampler2D map, vec2 at, vec2 start, vec2 size) {
  vec2 dx = dFdx(at) * size, dy = dFdy(at) * size, texels = vec2(textureSize(map, 0));
  float reach = max(length(dx * texels), length(dy * texels));
  float less = size.x < 0.999 ? min(1.0, 8.0 / max(reach, 1e-6)) : 1.0;
  return textureGrad(map, start + fract(at) * size, dx * less, dy * less);
}

// Converts the slope of a height to a normal. `slope` is the change over 1/200 of the picture's width, for heights from
// -1 to 1. Steep parts are opaque, flat ones transparent, so that scales stay visible on a larger bump.
vec4 Relief(vec2 slope, float alpha) {
  float cover = min(4.0 * length(slope), 1.0) * alpha;
  return vec4(normalize(vec3(-slope * 3.0, 1.0)) * 0.5 + 0.5, 1.0) * cover;
}

// Distance in pixels over which slopes are measured, so that the relief is the same in all resolutions.
float ReliefStep() { return 0.0025 * TargetSize.x; }

#endif
