// A distant school of fish. Each fish swims by itself, and waves of turning run through the school, so that whole
// groups flash at the same time. Uv0: angle around the body, position from the nose to the tail, distance behind the
// nose in fish lengths, phase. Uv1: movement around its place. Uv2: its place in the school.
@property vector _Back 0.10 0.20 0.26 0
@property vector _Flank 0.62 0.72 0.76 0
@property vector _Belly 0.85 0.9 0.9 0
@property float _Speed 3
@property float _Frequency 3
@property float _Amplitude 0.65       // cm; movement of the tail
@property float _Bend 0               // cm; sideways bends of a long school
@property float _Length 100
@property vector _MyTime 0 0 0 0
@include lit
// The school opens around the camera and closes behind it. Returns the offset for a fish at `from`, relative to the
// camera; the school swims along z.
vec3 AroundEye(vec3 from) {
  const float room = 45.0;
  float ahead = from.z / (2.0 * room), aside = max(length(from.xy), 0.001);
  return vec3(from.xy / aside * (sqrt(aside * aside + room * room * exp(-ahead * ahead)) - aside), 0.0);
}
void Move(inout Vertex v) {
  float t = _MyTime.y, phase = v.Uv0.w * 6.2832;
  vec3 place = v.Uv2.xyz, body = v.Local;
  body.x += _Amplitude * v.Uv0.z * v.Uv0.z * sin(_Speed * t * 2.0 + phase - v.Uv0.z * _Frequency);
  // The same wave turns neighbouring fish at the same time.
  float wave = sin(dot(place, vec3(0.07, 0.05, 0.06)) + 0.7 * t) + 0.6 * sin(dot(place, vec3(-0.045, 0.08, 0.11)) - 1.1 * t);
  float roll = 1.3 * clamp(wave, -1.0, 1.0), c = cos(roll), s = sin(roll);
  body.xy = mat2(c, s, -s, c) * body.xy;
  float along = 5.5 * place.z / _Length + 0.12 * t, turn = 5.5 * _Bend / _Length * cos(along);
  // Turns each fish along the bent school.
  body.xz = vec2(body.x + turn * body.z, body.z - turn * body.x) / sqrt(1.0 + turn * turn);
  place += vec3(sin(along), 0.4 * sin(0.7 * along + 1.0), 0.0) * _Bend;
  place += v.Uv1.xyz * sin(0.3 * t + phase);
  // The transposed matrix from the object to the world: its columns are that matrix's rows.
  mat3 turned = mat3(DrawValues[0].xyz, DrawValues[1].xyz, DrawValues[2].xyz);
  body += place + AroundEye(place - turned * (CameraPosition.xyz - vec3(DrawValues[0].w, DrawValues[1].w, DrawValues[2].w)));
  v.World = vec3(dot(DrawValues[0], vec4(body, 1.0)), dot(DrawValues[1], vec4(body, 1.0)), dot(DrawValues[2], vec4(body, 1.0)));
  vec3 normal = turned * v.Normal;
  normal.xy = mat2(c, s, -s, c) * normal.xy;
  v.Normal = SafeNormal(normal * turned);
}
void Surface(Point p, inout Look look) {
  float high = cos(p.Uv0.x * 6.2832);
  look.Color.rgb = mix(mix(_Belly.rgb, _Flank.rgb, smoothstep(-0.9, -0.2, high)), _Back.rgb, smoothstep(0.15, 0.7, high));
#ifdef FRAGMENT
  // Details that are only visible from nearby: eye, edge of the gill, and scales.
  float along = p.Uv0.y, side = 1.0 - abs(high), fine = clamp(0.02 / max(fwidth(along), 1e-4) - 0.5, 0.0, 1.0);
  vec2 eye = vec2(high - 0.22, along - 0.085) / vec2(0.42, 0.022);
  float away = length(eye);
  vec3 near = look.Color.rgb * (1.0 - 0.35 * smoothstep(0.012, 0.0, abs(along - 0.2 + 0.03 * high * high)) * side);
  near *= 0.93 + 0.14 * fract(sin(dot(floor(vec2(along * 60.0, high * 9.0)), vec2(12.99, 78.23))) * 43758.5);
  near = mix(near, vec3(0.85, 0.83, 0.7), smoothstep(1.1, 0.95, away));
  near = mix(near, vec3(0.02), smoothstep(0.68, 0.55, away));
  if (along < 0.85) look.Color.rgb = mix(look.Color.rgb, near, fine);
#endif
  look.Shine = 0.55 * (1.0 - abs(high));
  look.Through = 0.1;
}
