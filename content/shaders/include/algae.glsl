// Two kinds of algae on glass. The including shader must declare their textures and strengths.
@keywords ROUND_AQUARIUM
#ifdef FRAGMENT

// Returns the colour and opacity of one kind of algae. The alpha of the patterns (a film and dots) tells where this
// kind grows first.
vec4 FilmOf(sampler2D look, sampler2D veil, sampler2D dots, float power, Point p, vec2 at) {
  if (power <= 0.001) return vec4(0.0);
  // Algae begin to grow where the water hardly moves: in the corners, below the surface, and near the ground.
  vec3 low = _BorderMin.xyz, high = vec3(_BorderMax.x, min(_WaterLevel, _BorderMax.y), _BorderMax.z);
  vec3 share = (p.World - low) / max(high - low, vec3(1.0));
#ifdef ROUND_AQUARIUM
  float side = 0.0;
#else
  float side = abs(abs(p.Normal.x) > abs(p.Normal.z) ? share.z * 2.0 - 1.0 : share.x * 2.0 - 1.0);
#endif
  float likes = 0.5 * pow(side, 5.0) + 0.55 * smoothstep(0.8, 1.0, share.y) + 0.3 * smoothstep(0.25, 0.0, share.y);
  vec4 wide = texture(veil, at / 43.0);
  float film = clamp((wide.a + 0.25 * texture(veil, at / 11.0).a + likes - 0.85 * (1.0 - power) - 0.12) * 1.5, 0.0, 1.0);
  float spots = texture(dots, at / 17.0).a * clamp(power * 1.5 + likes - 0.6, 0.0, 1.0);
  vec3 color = mix(texture(look, at / 9.0).rgb, wide.rgb, 0.6);
  float grown = clamp(film * 0.75 + spots * 0.45, 0.0, 1.0) * smoothstep(0.0, 0.25, power);
  return vec4(Tone(color * color * (0.25 + AmbientLight.rgb * 1.6)), 0.92 * grown);
}

vec4 AlgaeAt(Point p, vec2 at) {
  vec4 a = FilmOf(_AlgaeATex, _AlgaeAPatternTex1, _AlgaeAPatternTex2, _PowerAlgaeA, p, at);
  vec4 b = FilmOf(_AlgaeBTex, _AlgaeBPatternTex1, _AlgaeBPatternTex2, _PowerAlgaeB, p, at + 3.7);
  float alpha = a.a + b.a * (1.0 - a.a);
  return vec4(mix(b.rgb, a.rgb, a.a / max(alpha, 1e-3)), alpha);
}

vec4 AlgaeOn(Point p) {
  float ahead = abs(p.Normal.z) - abs(p.Normal.x);
#ifdef ROUND_AQUARIUM
  // Blends the projections from both directions, so that there is no seam.
  return mix(AlgaeAt(p, p.World.zy), AlgaeAt(p, p.World.xy), smoothstep(-0.25, 0.25, ahead));
#else
  return AlgaeAt(p, ahead < 0.0 ? p.World.zy : p.World.xy);
#endif
}

#endif
