// The net of light under moving water: bright lines between cells that drift and change. Mean about 0.25.
@property vector _Tiles 1 1 0 0     // how often the pattern fits into the picture; z: 1 when its edges must join
@property float _Seconds 0
@property texture _WaveHeightMap black
@pass Main cull off depth off
@fragment
vec2 Cell(vec2 at, float turn) {   // a point that wanders within its cell
  vec2 wrapped = mod(at, 8.0);
  vec2 h = fract(sin(vec2(dot(wrapped, vec2(127.1, 311.7)), dot(wrapped, vec2(269.5, 183.3)))) * 43758.5453);
  return 0.5 + 0.42 * sin(turn + 6.2832 * h);
}
float Net(vec2 p, float turn) {
  vec2 i = floor(p), f = fract(p);
  float first = 8.0, second = 8.0;
  for (int y = -1; y <= 1; ++y)
    for (int x = -1; x <= 1; ++x) {
      vec2 off = vec2(x, y), way = off + Cell(i + off, turn) - f;
      float d = dot(way, way);
      if (d < first) { second = first; first = d; } else second = min(second, d);
    }
  return exp(-9.0 * (sqrt(second) - sqrt(first)));
}
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec2 texel = 1.0 / vec2(textureSize(_WaveHeightMap, 0));
  float a = SampleHeight(_WaveHeightMap, uv + vec2(texel.x, 0.0)), b = SampleHeight(_WaveHeightMap, uv - vec2(texel.x, 0.0));
  float c = SampleHeight(_WaveHeightMap, uv + vec2(0.0, texel.y)), d = SampleHeight(_WaveHeightMap, uv - vec2(0.0, texel.y));
  vec2 slope = vec2(a - b, c - d);
  float crest = clamp(4.0 * SampleHeight(_WaveHeightMap, uv) - a - b - c - d, -0.25, 0.25);   // crests gather light, troughs spread it
  vec2 at = uv * _Tiles.xy * 8.0 / (_Tiles.z > 0.5 ? 1.0 : 2.0) + slope * 3.0;
  float t = _Seconds;
  at += 0.12 * sin(at.yx * 0.785398 * 2.0 + t * vec2(0.5, 0.4));
  float light = 0.62 * Net(at, t * 0.9) + 0.55 * Net(at * 1.0 + vec2(3.0, 5.0), 2.0 - t * 0.7) * Net(at, t * 0.9);
  Result = vec4(vec3(clamp((0.05 + 0.9 * light) * (1.0 + 3.0 * crest) + 0.8 * crest, 0.0, 1.0)), 1.0);
}
