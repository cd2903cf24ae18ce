// Behind the fish of the preview tank: bright water above, deep below.
@property vector _Top 0.16 0.56 0.74 1
@property vector _Bottom 0.015 0.10 0.22 1
@pass Main cull off
@fragment
void main() {
  vec2 at = TakePoint().Uv0.xy;
  float up = smoothstep(0.38, 0.66, at.y);
  vec3 c = mix(_Bottom.rgb, _Top.rgb, up * up);
  c += vec3(0.10, 0.16, 0.16) * exp(-12.0 * pow(abs(at.x - 0.5 - 0.3 * (at.y - 0.5)), 1.4)) * up;   // a beam from above
  Result = vec4(c, 1.0);
}
