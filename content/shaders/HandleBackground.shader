// A dark, translucent disc behind the handle, so that it stands out.
@queue 4000
@pass Main cull off depth off blend 5 10
@fragment
void main() {
  float share = clamp(TakePoint().Uv0.x, 0.0, 1.0);
  Result = vec4(0.02, 0.05, 0.07, 0.2 * smoothstep(0.0, 1.0, share));
}
