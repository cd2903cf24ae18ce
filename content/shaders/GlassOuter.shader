// A pane seen from outside: transparent from the front, reflects the room at a flat angle.
@property cube _ReflectionMap black
@property vector _Color 0.75 0.85 0.9 0.03
@property float _DotOffset 0.5
@include light
@queue 3020
@pass Main blend 5 10 depth read
@fragment
void main() {
  Point p = TakePoint();
  vec3 eye = ToCamera(p.World);
  float flat_ = pow(1.0 - clamp(dot(p.Normal, eye), 0.0, 1.0), 3.0);
  vec3 room = texture(_ReflectionMap, reflect(-eye, p.Normal)).rgb;
  // Fades the pane out as the camera turns towards it: panes that the camera faces aren't drawn.
  vec3 ahead = -vec3(WorldToCamera[0].z, WorldToCamera[1].z, WorldToCamera[2].z);
  float shown = smoothstep(-_DotOffset, 0.3 - _DotOffset, dot(ahead, p.Normal));
  Result = vec4(mix(_Color.rgb, room, clamp(flat_ * 4.0, 0.0, 1.0)), shown * clamp(_Color.a + 0.75 * flat_, 0.0, 0.85));
}
