// Adds a trace of noise, so that few bits a colour show no steps.
@property texture _MainTex white
@pass Main cull off depth off
@fragment
void main() {
  Result = texture(_MainTex, TakePoint().Uv0.xy);
  vec2 at = gl_FragCoord.xy;
  float noise = fract(52.9829 * fract(dot(at, vec2(0.06711, 0.00584)))) - 0.5;
  Result.rgb += vec3(noise, -noise, noise) * vec3(1.0 / 31.0, 1.0 / 63.0, 1.0 / 31.0) * 0.7;
}
