// Combines the painted pixels with the colours that DecoDilate has spread around them. "_Noise" adds a little noise
// against visible steps between colours.
@property texture _MainTex white
@property texture _Around white
@property float _Noise 0
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  Result = texture(_MainTex, uv);
  if (Result.a <= 0.0) Result = texture(_Around, uv);
  vec2 at = gl_FragCoord.xy;
  float noise = (fract(52.9829 * fract(dot(at, vec2(0.06711, 0.00584)))) - 0.5) * _Noise;
  Result.rgb += vec3(noise, -noise, noise) * vec3(1.0 / 31.0, 1.0 / 63.0, 1.0 / 31.0) * 0.7;
}
