// Smooths painted normals.
@property texture _MainTex flat
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy, texel = 1.0 / vec2(textureSize(_MainTex, 0));
  vec4 sum = texture(_MainTex, uv) * 4.0;
  for (int x = -1; x <= 1; ++x)
    for (int y = -1; y <= 1; ++y)
      if (x != 0 || y != 0) sum += texture(_MainTex, uv + vec2(x, y) * texel) * (x == 0 || y == 0 ? 2.0 : 1.0);
  Result = sum / 16.0;
}
