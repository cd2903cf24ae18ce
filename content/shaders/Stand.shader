// The painted wood or metal under a tank, lit by the room.
@property vector _Color 0.2 0.2 0.21 1
@property vector _LightNormal 0.3 0.8 -0.5 0
@property cube _ReflectionMap black
@include light
@pass Main cull off
@fragment
void main() {
  Point p = TakePoint();
  vec3 eye = ToCamera(p.World);
  float lit = 0.55 + 0.45 * max(dot(p.Normal, SafeNormal(_LightNormal.xyz)), 0.0);
  vec3 room = texture(_ReflectionMap, reflect(-eye, p.Normal)).rgb;
  float rim = pow(1.0 - clamp(dot(p.Normal, eye), 0.0, 1.0), 4.0);
  Result = vec4(mix(_Color.rgb * lit, room, 0.06 + 0.4 * rim), 1.0);
}
