// The surface above a habitat, seen from below: a round window to the sky, and a mirror of the water and the ground
// around it. Waves distort both. It writes depth, so that light shafts end there.
@property vector _Sky 1.5 3.4 4.6 0
@property texture _Waves grey         // six waves, one after the other
@property float _NormalTile 0.004     // greater values make shorter waves
@property float _DistortPower 20      // how much waves distort the reflection
@property float _Steep 1               // height of the waves
@property float _Range 1               // distance up to which it is visible, in ranges of visibility
@property float _Clear 0.45           // share of the haze that hides it; less than 1, as it is very bright
@property vector _MyTime 0 0 0 0
@include light
@include mirror
@pass Main cull off
@fragment
// Returns the slope of the surface: the sum of ten waves, each shorter than the last. Waves that are too small for
// the picture are left out; z is the slope that they would have had.
vec3 Slope(vec2 at, float pixel) {
  vec3 sum = vec3(0.0);
  float longest = 0.04 * sqrt(_NormalTile), t = _MyTime.y * 5.585 * sqrt(longest), k = 1.0;   // waves per cm
  at *= longest;
  pixel *= longest;
  for (int i = 0; i < 10; ++i) {
    float f = float(i), angle = 0.5 + 3.8 * (fract(f * 0.618) - 0.5), steep = 0.1 * pow(0.91, f);
    vec2 way = vec2(cos(angle), sin(angle)), aside = vec2(-way.y, way.x);
    vec2 place = vec2(dot(k / 6.0 * way, at) - t * sqrt(k) / 6.0, dot(k / 7.0 * aside, at)) + f * vec2(0.27, 0.37);
    float shown = clamp(1.15 - 1.3 * k * pixel, 0.0, 1.0), wave = 2.0 * textureLod(_Waves, place, 0.0).r - 1.0;
    sum += vec3(way * steep * (wave * shown), 0.22 * steep * steep * (1.0 - shown * shown));
    k *= 1.63;
  }
  return vec3(sum.xy, sqrt(sum.z)) * _Steep;
}
#ifdef FRAGMENT
// Returns the light that comes from the surface. `haze`: the distance in cm, reduced by _Clear. `pixel`: the width of a
// pixel on the surface in cm.
vec3 LightFrom(vec3 world, vec3 way, float away, float haze, float pixel) {
  vec3 slope = Slope(world.xz, pixel);
  vec3 up = normalize(vec3(-slope.x, 1.0, -slope.y));
  // Total reflection: no light from above at more than 49 degrees from the vertical.
  float cosine = max(dot(way, up), 0.001), open = 1.0 - 1.769 * (1.0 - cosine * cosine), soft = 0.05 + 3.0 * slope.z * cosine;
  float out_ = sqrt(0.5 * (open + sqrt(open * open + soft * soft)));   // cosine of the refracted ray above the water
  vec2 back = vec2(1.33 * cosine - out_, 1.33 * out_ - cosine) / vec2(1.33 * cosine + out_, 1.33 * out_ + cosine);
  float through = (1.0 - 0.5 * dot(back, back)) * smoothstep(-soft, soft, open);

  vec3 mirrored = reflect(way, up);
  mirrored.y = -abs(mirrored.y);
  vec3 light = OpenWater(mirrored);
  vec4 seen = MirroredAt(world, slope.xy * _DistortPower * 0.004);
  light = mix(light, Untone(seen.rgb), 0.85 * seen.a * smoothstep(1500.0, 300.0, away));

  vec3 air = normalize(vec3(way.xz - up.xz * dot(way, up), max(out_, 0.02)).xzy * vec3(1.33, 1.0, 1.33));
  float sun = max(dot(air, normalize(LightDirection * vec3(1.33, 0.9, 1.33))), 0.0);
  vec3 sky = _Sky.rgb * mix(0.55, 0.16, air.y) + vec3(0.5, 0.35, 0.15) * exp(-5.0 * air.y);   // paler near the horizon
  sky += vec3(4.6, 4.9, 4.6) * (0.14 * pow(sun, 6.0) + 0.5 * pow(sun, 50.0) + 8.0 * pow(sun, 700.0));
  light = mix(light, sky, through);

  return light * exp(-1.2 * haze / max(_UwRGBLightVisibiltyEnds.rgb, vec3(1e-6)));
}
void main() {
  vec3 world = TakePoint().World, way = -ToCamera(world);
  float away = distance(world, CameraPosition.xyz), pixel = max(length(dFdx(world.xz)), length(dFdy(world.xz)));
  float haze = away * _Clear, sight = _UwFogStart + _UwFogDistance;
  // Fades out with the distance, and is invisible from _Range ranges of visibility on.
  float clear = exp(-3.0 * haze / sight) * smoothstep(1.0, 0.65, away / sight / _Range);
  vec3 hidden = OpenWater(way);
  Result = vec4(Tone(clear > 0.0 ? mix(hidden, LightFrom(world, way, away, haze, pixel), clear) : hidden), Nearness(world));
}
#endif
