// A pane from within the water: a mirror under a flat angle, else nothing. With ALGAE a film grows on it, thickest in
// the corners and at the water line.
@keywords ALGAE
@property vector _Tint 0.985 1.0 0.99 1
@property texture _AlgaeATex white
@property texture _AlgaeAPatternTex1 white
@property texture _AlgaeAPatternTex2 white
@property float _PowerAlgaeA 0
@property texture _AlgaeBTex white
@property texture _AlgaeBPatternTex1 white
@property texture _AlgaeBPatternTex2 white
@property float _PowerAlgaeB 0
@include light
@include mirror
@include algae
@queue 2900
@pass Main blend 5 10 depth read
@fragment
void main() {
  Point p = TakePoint();
  if (p.World.y > _WaterLevel + 0.1) discard;   // no gap at the water's edge
#if defined(MIRROR) || defined(MIRROR_OVERRIDE)
  Result = vec4(0.25, 0.36, 0.34, 0.5) * vec4(Moonlit(AmbientLight.rgb), 1.0);   // a plain sheen, never a picture in the picture
#else
  float rim = 0.3 + 2.0 * length(fwidth(p.World));   // in the picture, waves move the water line about
  vec4 seen = MirroredAt(vec3(p.World.x, min(p.World.y, _WaterLevel - rim), p.World.z), vec2(0.0));
  Result = vec4(seen.rgb * _Tint.rgb, MirrorShare(p.World, p.Normal, 0.0) * seen.a);
#endif
#ifdef ALGAE
  vec4 film = AlgaeOn(p);
  Result = vec4(mix(Result.rgb, film.rgb, film.a / max(film.a + Result.a * (1.0 - film.a), 1e-3)), film.a + Result.a * (1.0 - film.a));
#endif
}
