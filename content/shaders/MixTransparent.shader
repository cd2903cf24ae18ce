// Draws the blended transparent objects over the opaque ones (weighted blended transparency).
@property texture _MainTex black
@property texture _AccumTex clear
@property texture _RevealageTex white
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec4 sum = texture(_AccumTex, uv);
  float seen = texture(_RevealageTex, uv).r;
  vec3 mixed = sum.rgb / max(sum.a, 1e-5);
  vec4 behind = texture(_MainTex, uv);
  Result = vec4(mix(mixed, behind.rgb, seen), behind.a);
}
