// The outside of a pane with a background: a dark film behind the glass, which reflects the room.
@property vector _Color 0.42 0.42 0.42 1
@property cube _ReflectionMap black
@include light
@pass Main cull off
@fragment
void main() {
  Point p = TakePoint();
  // Skips the upper edge where it is thinner than a pixel: it would look like a dashed line.
  if (p.Normal.y > 0.5 && 0.5 < fwidth(p.World.z)) discard;
  vec3 eye = ToCamera(p.World);
  float facing = min(abs(dot(p.Normal, eye)), 1.0);
  float up = clamp((p.World.y - _BorderMin.y) / max(_BorderMax.y - _BorderMin.y, 1.0), 0.0, 1.0);
  vec3 film = _Color.rgb * vec3(0.33, 0.38, 0.41) * mix(0.5, 1.2, up);   // the lamp lights its upper part
  vec3 room = texture(_ReflectionMap, reflect(-eye, p.Normal)).rgb;
  Result = vec4(mix(film, room, 0.08 + 0.6 * pow(1.0 - facing, 4.0)), 1.0);
}
