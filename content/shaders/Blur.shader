// Blurs in one direction. "_Step" is the distance between two samples.
@property texture _MainTex white
@property vector _Step 0 0 0 0
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  // Weights of a bell curve over nine samples
  vec4 sum = texture(_MainTex, uv) * 0.2042;
  sum += (texture(_MainTex, uv + _Step.xy) + texture(_MainTex, uv - _Step.xy)) * 0.1802;
  sum += (texture(_MainTex, uv + _Step.xy * 2.0) + texture(_MainTex, uv - _Step.xy * 2.0)) * 0.1238;
  sum += (texture(_MainTex, uv + _Step.xy * 3.0) + texture(_MainTex, uv - _Step.xy * 3.0)) * 0.0663;
  sum += (texture(_MainTex, uv + _Step.xy * 4.0) + texture(_MainTex, uv - _Step.xy * 4.0)) * 0.0276;
  Result = sum;
}
