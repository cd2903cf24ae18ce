// Extends painted texels over unpainted neighbours, so that no seams are visible between them.
@property texture _MainTex clear
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy, texel = 1.0 / vec2(textureSize(_MainTex, 0));
  Result = texture(_MainTex, uv);
  for (int ring = 1; ring <= 4 && Result.a < 0.5; ++ring) {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 8; ++i) {
      float angle = float(i) * 0.785398;
      vec4 near = texture(_MainTex, uv + vec2(cos(angle), sin(angle)) * float(ring) * texel);
      if (near.a > 0.5) sum += vec4(near.rgb, 1.0);
    }
    if (sum.a > 0.0) Result = vec4(sum.rgb / sum.a, 1.0);
  }
}
