// Effects of markings: outline, blur and noise. The including shader must declare their keywords and properties.
@include noise
#ifdef FRAGMENT

// Returns the mean and the greatest opacity of a pattern within a radius in texels.
vec2 Around(sampler2D map, vec4 channel, vec2 uv, float radius) {
  vec2 texel = radius / vec2(textureSize(map, 0));
  float sum = 0.0, most = 0.0;
  for (int i = 0; i < 24; ++i) {
    float angle = float(i) * 2.39996, reach = sqrt((float(i) + 0.5) / 24.0);
    float m = Picked(textureLod(map, Inside(uv + vec2(cos(angle), sin(angle)) * reach * texel), 0.0), channel);
    sum += m;
    most = max(most, m);
  }
  return vec2(sum / 24.0, most);
}

// Displaces a pattern's coordinates by a few random pixels, so that its edges get ragged like those of pigment.
vec2 Ragged(vec2 uv) {
  vec2 at = gl_FragCoord.xy;
  vec2 off = vec2(SoftNoise(at * 0.13), SoftNoise(at.yx * 0.13 + 50.0)) - 0.5;
  off += 0.9 * (vec2(SoftNoise(at * 0.45 + 20.0), SoftNoise(at.yx * 0.45)) - 0.5);
  off *= 0.0028 * min(TargetSize.x, TargetSize.y);
  return uv + dFdx(uv) * off.x + dFdy(uv) * off.y;
}

vec4 Marking(sampler2D map, vec4 channel, vec2 uv, vec4 color) {
  uv = Ragged(uv);
  float cover = Picked(texture(map, Inside(uv)), channel);
#ifdef BLUR
  cover = Around(map, channel, uv, _BlurSize).x;
#endif
#ifdef NOISE
  cover *= 1.0 - _NoisePower * SoftNoise((uv - _TexStart.xy) / _TexDimension.xy * 24.0);
#endif
  vec4 result = vec4(color.rgb * color.a, color.a) * cover;
#ifdef OUTLINE
  float around = Around(map, channel, uv, _OutlineSize).y;
  result += vec4(_EffectColor.rgb * _EffectColor.a, _EffectColor.a) * around * (1.0 - result.a);
#endif
  return result;
}

#endif
