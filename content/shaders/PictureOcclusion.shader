// Ambient occlusion: how much each point is enclosed by objects in front of it. 1 is open.
@property texture _MainTex white
@property vector _Fade 1000 10 1 0   // distance in cm at which it has faded out, length of the transition, strength
@include depth
@pass Main cull off depth off
@fragment
vec3 PlaceAt(vec2 uv) {
  float depth = DepthAt(uv);
  return vec3((uv * 2.0 - 1.0) * vec2(_Planes.w, 1.0) * _Planes.z * depth, depth);
}
void main() {
  const float Radius = 5.0;   // cm
  vec2 uv = TakePoint().Uv0.xy;
  vec3 here = PlaceAt(uv), n = normalize(cross(dFdx(here), dFdy(here)));
  if (n.z > 0.0) n = -n;
  float reach = min(0.5 * Radius / max(here.z * _Planes.z, 1e-3), 0.12), closed = 0.0;
  float turn = 6.2832 * fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584))));
  for (int i = 0; i < 10; ++i) {
    float angle = turn + float(i) * 2.39996, away = (float(i) + 0.5) / 10.0;
    vec3 to = PlaceAt(uv + vec2(cos(angle) / _Planes.w, sin(angle)) * reach * away) - here;
    float distance = length(to);
    closed += max(dot(n, to) / max(distance, 1e-3) - 0.1, 0.0) * smoothstep(Radius * 1.5, Radius * 0.3, distance);
  }
  Result = vec4(vec3(clamp(1.0 - closed * 0.175 * _Fade.z * clamp((_Fade.x - here.z) / _Fade.y, 0.0, 1.0), 0.0, 1.0)), 1.0);
}
