// Draws caustics, the pattern of light under moving water. Each wave refracts the light a little. Where the surface
// focuses the rays, the pattern is bright. The mean brightness is about 0.25.
@property vector _Tiles 1 1 0 0     // repetitions of the pattern in x and y; z: 1 if its edges must match
@property float _Seconds 0
@property texture _WaveHeightMap black
@pass Main cull off depth off
@fragment
// For each wave: its periods per tile in x and y, which are integers, so that the edges match; and its phase.
const int Count = 13;
const vec3 Waves[Count] = vec3[](vec3(4, 0, 2.4), vec3(3, 1, 4.8), vec3(5, 3, 0.9), vec3(2, 3, 3.3), vec3(1, 2, 5.7),
                                 vec3(2, 6, 1.8), vec3(0, 4, 4.2), vec3(-1, 3, 0.3), vec3(-3, 5, 2.7), vec3(-2, 2, 5.1),
                                 vec3(-5, 3, 1.2), vec3(-3, 1, 3.6), vec3(-6, 2, 6.0));
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec2 texel = 1.0 / vec2(textureSize(_WaveHeightMap, 0));
  float a = SampleHeight(_WaveHeightMap, uv + vec2(texel.x, 0.0)), b = SampleHeight(_WaveHeightMap, uv - vec2(texel.x, 0.0));
  float c = SampleHeight(_WaveHeightMap, uv + vec2(0.0, texel.y)), d = SampleHeight(_WaveHeightMap, uv - vec2(0.0, texel.y));
  // Crests focus the light, troughs spread it.
  float crest = clamp(4.0 * SampleHeight(_WaveHeightMap, uv) - a - b - c - d, -0.25, 0.25);
  vec2 at = uv * _Tiles.xy * (_Tiles.z > 0.5 ? 1.0 : 0.65) + vec2(a - b, c - d) * 0.4, bent = vec2(0.0);
  for (int i = 0; i < Count; ++i) {
    vec2 wave = Waves[i].xy;
    float many = length(wave);
    bent += wave * cos(6.2832 * dot(wave, at) + Waves[i].z + _Seconds * 0.75 * sqrt(many)) * 0.03 * pow(many, -1.6);
  }
  at -= bent;   // the point from which the light comes
  vec3 spread = vec3(1.0, 1.0, 0.0);   // derivatives of that point: along x, along y, and mixed
  for (int i = 0; i < Count; ++i) {
    vec2 wave = Waves[i].xy;
    float many = length(wave);
    float here = -sin(6.2832 * dot(wave, at) + Waves[i].z + _Seconds * 0.75 * sqrt(many)) * 0.1885 * pow(many, -1.6);
    spread += here * vec3(wave * wave, wave.x * wave.y);
  }
  float light = 0.344 / (0.35 + abs(spread.x * spread.y - spread.z * spread.z));
  Result = vec4(vec3(clamp(light * (1.0 + 3.0 * crest) + 0.8 * crest, 0.0, 1.0)), 1.0);
}
