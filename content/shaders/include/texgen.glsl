// What paints generated pictures: patterns that lie in one channel of an atlas, over the picture of one part, which goes
// from 0 to 1. Colours leave multiplied by how much they cover.
@property texture _MainTex white
@property vector _TexStart 0 0 0 0        // where the pattern lies in its atlas
@property vector _TexDimension 1 1 0 0
@property vector _ChannelMult 1 0 0 0     // picks its channel
@property float _Alpha 1
@property float _Invert 1                 // -1: covers where the pattern doesn't
@property int _SrcBlend 1
@property int _DstBlend 10

#ifdef FRAGMENT

float Picked(vec4 texel, vec4 channel) {
  float m = clamp(dot(texel, channel), 0.0, 1.0);
  return _Invert < 0.0 ? 1.0 - m : m;
}

// Within the pattern's own place, so that its neighbours don't show.
vec2 Inside(vec2 uv) { return clamp(uv, _TexStart.xy, _TexStart.xy + _TexDimension.xy); }

// A pattern that repeats. The gradient is taken before wrapping, or each repeat shows a seam, and never reaches over the
// border of 8 texels that each pattern keeps.
vec4 Repeated(sampler2D map, vec2 at, vec2 start, vec2 size) {
  vec2 dx = dFdx(at) * size, dy = dFdy(at) * size, texels = vec2(textureSize(map, 0));
  float reach = max(length(dx * texels), length(dy * texels));
  float less = size.x < 0.999 ? min(1.0, 8.0 / max(reach, 1e-6)) : 1.0;
  return textureGrad(map, start + fract(at) * size, dx * less, dy * less);
}

// How a height between -1 and 1 that rises by that much over a two-hundredth of the picture's width bends the light.
// Steep places count wholly, flat ones leave what lies below: so scales stay visible on a swelling.
vec4 Relief(vec2 slope, float alpha) {
  float cover = min(4.0 * length(slope), 1.0) * alpha;
  return vec4(normalize(vec3(-slope * 3.0, 1.0)) * 0.5 + 0.5, 1.0) * cover;
}

// The way in pixels to each side over which slopes are measured, so that relief is alike at all sizes.
float ReliefStep() { return 0.0025 * TargetSize.x; }

#endif
