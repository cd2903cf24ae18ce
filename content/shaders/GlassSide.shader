// The cut edges of the panes: they gather the lamp's light and glow pale green.
@property vector _Color 0.4 0.7 0.7 0
@include light
@queue 3010
@pass Main cull off blend 5 10 depth read
@fragment
void main() {
  Point p = TakePoint();
  float up = clamp(p.Normal.y, 0.0, 1.0), along = clamp((p.World.y - _BorderMin.y) / max(_BorderMax.y - _BorderMin.y, 1.0), 0.0, 1.0);
  vec3 color = _Color.rgb * mix(0.62, 1.0, along * along) + up * vec3(0.26, 0.2, 0.14) * AmbientLight.rgb;
  float edge = pow(1.0 - abs(dot(p.Normal, ToCamera(p.World))), 2.0);
  Result = vec4(color, mix(0.62, 0.92, max(edge, up)));
}
