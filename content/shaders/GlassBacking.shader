// The outside of a pane with a background: dull film.
@property vector _Color 0.42 0.42 0.42 1
@property cube _ReflectionMap black
@include light
@pass Main cull off
@fragment
void main() {
  Point p = TakePoint();
  // A rim seen from its side is thinner than a pixel: it would break into dashes.
  if (p.Normal.y > 0.5 && 0.5 < fwidth(p.World.z)) discard;
  float facing = clamp(dot(p.Normal, ToCamera(p.World)), 0.0, 1.0);
  vec3 room = texture(_ReflectionMap, reflect(-ToCamera(p.World), p.Normal)).rgb;
  Result = vec4(mix(_Color.rgb * (0.8 + 0.2 * facing), room, 0.25 * pow(1.0 - facing, 3.0)), 1.0);
}
