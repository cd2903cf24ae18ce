// The surface of a habitat from below: a window to the sky overhead, a mirror beyond it, both broken by waves. It
// writes depth, so that light shafts end at it.
@property vector _Sky 1.5 3.4 4.6 0
@property float _NormalTile 0.004     // waves per cm
@property float _DistortPower 20      // how much they bend what is mirrored
@property float _Steep 1               // how high the waves are
@property float _Range 1               // how far it shows, in ranges of sight
@property float _Clear 0.45           // how much of the haze hides it: it is so much brighter than all else
@property vector _MyTime 0 0 0 0
@include light
@include mirror
@include noise
@pass Main cull off
@fragment
vec2 Slope(vec2 at) {   // waves from everywhere, each shorter than the one before and on its own way
  vec2 sum = vec2(0.0);
  float tall = 0.34, t = _MyTime.y;
  for (int i = 0; i < 4; ++i) {
    float f = float(i);
    vec2 p = at + vec2(cos(f * 2.1), sin(f * 2.1)) * t * 0.11 * (1.0 + f);
    float here = SoftNoise(p);
    sum += (vec2(SoftNoise(p + vec2(0.2, 0.0)), SoftNoise(p + vec2(0.0, 0.2))) - here) * 5.0 * tall;
    at = mat2(0.8, 0.6, -0.6, 0.8) * at * 2.03 + 7.3;
    tall *= 0.62;
  }
  return sum;
}
#ifdef FRAGMENT
void main() {
  vec3 world = TakePoint().World, way = -ToCamera(world);
  float away = distance(world, CameraPosition.xyz), fine = smoothstep(2600.0, 300.0, away);
  vec2 slope = Slope(world.xz * _NormalTile * 3.0) * fine * _Steep;
  vec3 n = normalize(vec3(slope.x, -1.0, slope.y));
  // Beyond 49 degrees off the way up nothing comes through.
  float cosine = max(-dot(way, n), 0.001), open = 1.0 - 1.769 * (1.0 - cosine * cosine);
  vec3 mirrored = reflect(way, n);
  mirrored.y = -abs(mirrored.y);
  vec3 light = OpenWater(mirrored) * (1.1 + 1.2 * slope.y + 0.6 * slope.x);
  vec4 seen = MirroredAt(world, slope * _DistortPower * 0.0015);
  light = mix(light, Untone(seen.rgb) * 0.9, 0.6 * seen.a * smoothstep(1200.0, 200.0, away));
  if (open > 0.0) {
    float near = max(dot(refract(way, n, 1.33), normalize(LightDirection * vec3(1.33, 0.9, 1.33))), 0.0);
    float net = _BorderSizeCaustic.x > 0.0
                    ? texture(_Caustic, (world.xz - _BorderMinCaustic.xy) / _BorderSizeCaustic.xy * 0.94).r * 4.0 : 1.0;
    vec3 sky = _Sky.rgb * (0.8 + 0.9 * pow(near, 6.0) + 7.0 * pow(near, 60.0)) * (0.22 + 0.55 * net * net);
    light = mix(light, sky, smoothstep(0.0, 0.85, sqrt(open)));   // ripples too small to be seen soften the rim
  }
  float haze = away * _Clear, sight = _UwFogStart + _UwFogDistance;
  float clear = exp(-3.0 * haze / sight) * smoothstep(1.0, 0.65, away / sight / _Range);   // nothing is seen further away
  light *= 0.25 * exp(-1.2 * haze / max(_UwRGBLightVisibiltyEnds.rgb, vec3(1e-6)));
  Result = vec4(Tone(mix(OpenWater(way), light * 4.0, clear)), 1.0);
}
#endif
