// A horizontal surface that is moved by the heights from WaterRipples.compute.
@property texture _WaveHeightMap black
@property vector _Color 1 1 1 1
@property float _WaveSize 1
@include lit
@include waves
void Move(inout Vertex v) {
  vec2 uv = v.Uv0.xy, texel = 1.0 / vec2(textureSize(_WaveHeightMap, 0));
  v.World.y += SampleHeight(_WaveHeightMap, uv) * _WaveSize;
  float x = SampleHeight(_WaveHeightMap, uv + vec2(texel.x, 0.0)) - SampleHeight(_WaveHeightMap, uv - vec2(texel.x, 0.0));
  float z = SampleHeight(_WaveHeightMap, uv + vec2(0.0, texel.y)) - SampleHeight(_WaveHeightMap, uv - vec2(0.0, texel.y));
  v.Normal = SafeNormal(vec3(-x, 1.0, -z));
}
void Surface(Point p, inout Look look) {
  look.Color = _Color;
}
