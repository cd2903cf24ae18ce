// Takes over the alpha of another atlas. Where that one is unpainted, the result is opaque.
@property texture _MainTex white
@property texture _AlphaTex white
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec4 mask = texture(_AlphaTex, uv);
  Result = vec4(texture(_MainTex, uv).rgb, mix(1.0, mask.r, mask.a));
}
