// Draws caustics, the pattern of light under moving water. Each wave refracts the light a little. Where the surface
// focuses the rays, the pattern is bright. The mean brightness is about 0.25.
// The waves repeat, so their sums are calculated for one tile only, in two small textures.
@property vector _Tiles 1 1 0 0     // repetitions of the pattern in x and y
@property float _Seconds 0
@property texture _WaveHeightMap black
@property texture _WaveSlope black  // what the pass Slope has drawn
@property texture _Spread black     // what the pass Spread has drawn
@include waves

// For each wave: its periods per tile in x and y, which are integers, so that the edges match; and its phase.
const int Count = 13;
const vec3 Waves[Count] = vec3[](vec3(4, 0, 2.4), vec3(3, 1, 4.8), vec3(5, 3, 0.9), vec3(2, 3, 3.3), vec3(1, 2, 5.7),
                                 vec3(2, 6, 1.8), vec3(0, 4, 4.2), vec3(-1, 3, 0.3), vec3(-3, 5, 2.7), vec3(-2, 2, 5.1),
                                 vec3(-5, 3, 1.2), vec3(-3, 1, 3.6), vec3(-6, 2, 6.0));
float Phase(vec3 wave, vec2 at) { return 6.2832 * dot(wave.xy, at) + wave.z + _Seconds * 0.75 * sqrt(length(wave.xy)); }
float Height(vec3 wave) { return 0.03 * pow(length(wave.xy), -1.6); }

// The slope of the waves, by which they move the light. The water's surface uses it, too.
@pass Slope cull off depth off
@fragment
void main() {
  vec2 at = TakePoint().Uv0.xy, slope = vec2(0.0);
  for (int i = 0; i < Count; ++i) slope += Waves[i].xy * cos(Phase(Waves[i], at)) * Height(Waves[i]);
  Result = vec4(slope, 0.0, 1.0);
}

// How the waves spread the light: derivatives, along x, along y and mixed, of the place from which a ray comes.
@pass Spread cull off depth off
@fragment
void main() {
  vec2 at = TakePoint().Uv0.xy;
  vec3 spread = vec3(1.0, 1.0, 0.0);
  for (int i = 0; i < Count; ++i) {
    vec2 wave = Waves[i].xy;
    spread -= vec3(wave * wave, wave.x * wave.y) * sin(Phase(Waves[i], at)) * 6.2832 * Height(Waves[i]);
  }
  Result = vec4(spread, 1.0);
}

@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec3 slope = SampleSlope(_WaveHeightMap, uv);
  vec2 at = uv * _Tiles.xy + slope.xy * 0.4;
  at -= texture(_WaveSlope, at).xy;   // the point from which the light comes
  vec3 spread = texture(_Spread, at).xyz;
  float light = 0.344 / (0.35 + abs(spread.x * spread.y - spread.z * spread.z));
  float crest = clamp(slope.z, -0.25, 0.25);   // crests focus the light, troughs spread it
  Result = vec4(vec3(clamp(light * (1.0 + 3.0 * crest) + 0.8 * crest, 0.0, 1.0)), 1.0);
}
