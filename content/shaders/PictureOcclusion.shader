// Ambient occlusion: how much each point is enclosed by objects in front of it. 1 is open. The panes of a tank are always
// open: they show clear water, in which shadows would look like dirt.
@property texture _MainTex white
@property vector _Fade 1000 10 1 0   // distance in cm at which it has faded out, length of the transition, strength
@property vector _Eye 0 0 0 0
@property vector _Right 1 0 0 0
@property vector _Up 0 1 0 0
@property vector _Ahead 0 0 1 0
@property vector _BorderMin -999999 -999999 -999999 0
@property vector _BorderMax 999999 999999 999999 0
@property float _CylinderRadius 999999
@include depth
@pass Main cull off depth off
@fragment
vec3 PlaceAt(vec2 uv) {
  float depth = DepthAt(uv);
  return vec3((uv * 2.0 - 1.0) * vec2(_Planes.w, 1.0) * _Planes.z * depth, depth);
}
// Returns the way to the neighbour on the same surface: to that of the two whose distance differs less.
vec3 Along(vec3 here, vec2 uv, vec2 step) {
  vec3 next = PlaceAt(uv + step) - here, former = here - PlaceAt(uv - step);
  return abs(next.z) < abs(former.z) ? next : former;
}
// Returns the distance to the nearest pane in cm.
float PaneBeside(vec3 here) {
  vec2 at = (_Eye.xyz + _Right.xyz * here.x + _Up.xyz * here.y + _Ahead.xyz * here.z).xz;
  vec2 inside = min(at - _BorderMin.xz, _BorderMax.xz - at);
  return abs(min(min(inside.x, inside.y), _CylinderRadius - distance(at, (_BorderMin.xz + _BorderMax.xz) * 0.5)));
}
void main() {
  const float Radius = 5.0;   // cm
  vec2 uv = TakePoint().Uv0.xy, pixel = 2.0 / vec2(textureSize(_Depth, 0));
  vec3 here = PlaceAt(uv);
  float shown = smoothstep(0.2, 1.0, PaneBeside(here)) * _Fade.z * clamp((_Fade.x - here.z) / _Fade.y, 0.0, 1.0);
  Result = vec4(1.0);
  if (shown == 0.0) return;
  vec3 n = normalize(cross(Along(here, uv, vec2(pixel.x, 0.0)), Along(here, uv, vec2(0.0, pixel.y))));
  if (n.z > 0.0) n = -n;
  float reach = min(0.5 * Radius / max(here.z * _Planes.z, 1e-3), 0.12), closed = 0.0;
  float turn = 6.2832 * fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584))));
  for (int i = 0; i < 10; ++i) {
    float angle = turn + float(i) * 2.39996, away = (float(i) + 0.5) / 10.0;
    vec3 to = PlaceAt(uv + vec2(cos(angle) / _Planes.w, sin(angle)) * reach * away) - here;
    float distance = length(to);
    closed += max(dot(n, to) / max(distance, 1e-3) - 0.1, 0.0) * smoothstep(Radius * 1.5, Radius * 0.3, distance);
  }
  Result.rgb = vec3(clamp(1.0 - closed * 0.175 * shown, 0.0, 1.0));
}
