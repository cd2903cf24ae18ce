// Two kinds of algae on glass. The shader has their textures and powers as properties.
#ifdef FRAGMENT

vec4 FilmOf(sampler2D look, sampler2D fine, sampler2D coarse, float power, Point p, vec2 at) {
  if (power <= 0.001) return vec4(0.0);
  // It begins where the water is still: in the corners, below the surface, near the ground.
  vec3 low = _BorderMin.xyz, high = vec3(_BorderMax.x, min(_WaterLevel, _BorderMax.y), _BorderMax.z);
  vec3 share = (p.World - low) / max(high - low, vec3(1.0));
  float side = abs(abs(p.Normal.x) > abs(p.Normal.z) ? share.z * 2.0 - 1.0 : share.x * 2.0 - 1.0);
  float likes = 0.55 * pow(side, 6.0) + 0.5 * smoothstep(0.9, 1.0, share.y) + 0.3 * smoothstep(0.25, 0.0, share.y);
  float pattern = mix(texture(coarse, at / 23.0).r, texture(fine, at / 7.0).r, 0.45);
  float grown = smoothstep(1.0 - power, 1.35 - power * 0.5, pattern * 0.75 + likes * 0.6);
  vec3 color = texture(look, at / 9.0).rgb;
  return vec4(Tone(color * color * (0.25 + AmbientLight.rgb * 1.6)), clamp(grown * (0.35 + 0.55 * power), 0.0, 0.95));
}

vec4 AlgaeOn(Point p) {
  vec2 at = abs(p.Normal.x) > abs(p.Normal.z) ? p.World.zy : p.World.xy;
  vec4 a = FilmOf(_AlgaeATex, _AlgaeAPatternTex1, _AlgaeAPatternTex2, _PowerAlgaeA, p, at);
  vec4 b = FilmOf(_AlgaeBTex, _AlgaeBPatternTex1, _AlgaeBPatternTex2, _PowerAlgaeB, p, at + 3.7);
  float alpha = a.a + b.a * (1.0 - a.a);
  return vec4(mix(b.rgb, a.rgb, a.a / max(alpha, 1e-3)), alpha);
}

#endif
