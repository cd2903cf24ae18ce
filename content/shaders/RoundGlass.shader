// The glass of a round tank. _DotOffset selects the part: 0 the outer wall, 0.25 the floor, 0.5 the rim, 0.6 the inner
// wall. Only the far half of the inner wall is visible; it shows tinted water, paler at the top.
@property float _DotOffset 0
@property cube _ReflectionMap black
@property vector _Deep 0.012 0.06 0.19 0
@property vector _Pale 0.10 0.42 0.68 0
@include light
@queue 2900
@pass Main blend 5 10 depth read
@fragment
void main() {
  Point p = TakePoint();
  vec3 eye = ToCamera(p.World), n = p.Normal;
  float up = clamp((p.World.y - _BorderMin.y) / max(_BorderMaxNoTop.y > 1e5 ? _BorderMax.y - _BorderMin.y : _BorderMaxNoTop.y - _BorderMin.y, 1.0), 0.0, 1.0);
  float facing = clamp(dot(n, eye), 0.0, 1.0), aside = dot(n, normalize(cross(vec3(0.0, 1.0, 0.0), eye)));
  vec3 lamp = AmbientLight.rgb * (0.35 + 0.65 * min(LightColor, vec3(1.0)));
  if (_DotOffset > 0.55) {
    vec3 c = mix(_Deep.rgb, _Pale.rgb, up * up) * (0.55 + 0.45 * facing);
    c += _Pale.rgb * 0.35 * smoothstep(0.82, 1.0, up);   // brighter below the surface
    Result = vec4(Tone(Murky(c * 2.2 * lamp, distance(p.World, CameraPosition.xyz))), 0.985);
    return;
  }
  if (_DotOffset > 0.4) {   // the cut edge glows
    Result = vec4(Tone(vec3(0.55, 0.85, 0.95) * 1.6 * lamp), 0.85);
    return;
  }
  if (_DotOffset > 0.2) {
    Result = vec4(Tone(_Deep.rgb * lamp), 0.9);
    return;
  }
  // Two soft vertical highlights make the wall look round; at its sides it reflects the room.
  float left = (aside + 0.66) / 0.075, right = (aside - 0.78) / 0.045;
  float streak = 0.30 * exp(-left * left) + 0.17 * exp(-right * right);
  streak *= smoothstep(0.02, 0.2, up) * smoothstep(1.0, 0.86, up);
  float edge = pow(1.0 - facing, 3.0);
  vec3 room = texture(_ReflectionMap, reflect(-eye, n)).rgb;
  Result = vec4(mix(vec3(0.85, 0.95, 1.0), room, edge), clamp(streak + 0.55 * edge, 0.0, 0.8));
}
