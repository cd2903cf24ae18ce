// The surroundings of a tank: a blurred wall, lit by a window and by the tank's lamp, and the table under the tank.
// They are calculated from the camera's position and direction. What changes slowly, such as the light on the wall, is
// only calculated at the corners of a grid (DrawingState::Grid). In a habitat: the open sea.
@keywords ROUND_AQUARIUM
@include light
@queue 1000
@property float _Intensity 1
@property texture _Sunlight black   // on the wall, with the shadow of a palm
@property texture _Grain grey       // of the table; it repeats after 100 cm across and 25 cm towards the wall

bool IsTankKnown() { return _BorderMax.x < 1e5; }
vec3 TankLow() { return IsTankKnown() ? _BorderMin.xyz : vec3(-30.0, -20.0, -20.0); }
vec3 TankHigh() { return IsTankKnown() ? _BorderMax.xyz : vec3(30.0, 20.0, 20.0); }
float TableHeight() { return TankLow().y - 1.0; }

vec3 FarPoint(float x, float y) {   // in this corner of the picture
  vec4 far = ClipToWorld * vec4(x * 2.0 - 1.0, y * 2.0 - 1.0, 1.0, 1.0);
  return far.xyz / far.w;
}

// Color: the light on the wall without the sun's; w: 0 behind the camera's back, where _Sunlight would appear again.
// Uv0: the place in _Sunlight. Uv1: the direction from the camera; w: from which z on the wall hides the table.
// Uv2: the colour of the water at the bottom; w: the range of z in which that happens. Uv3: its colour at the top.
void Move(inout Vertex v) {
  // The direction changes evenly from corner to corner, also in mirrors, whose farthest points are in a slanted plane.
  vec3 corner = v.Local.x < v.Local.y ? FarPoint(0.0, 1.0) : FarPoint(1.0, 0.0);
  float far = max(v.Local.x, v.Local.y), near = min(v.Local.x, v.Local.y);
  v.World = FarPoint(0.0, 0.0) * (1.0 - far) + corner * (far - near) + FarPoint(1.0, 1.0) * near;
  vec3 eye = CameraPosition.xyz, way = -ToCamera(v.World), low = TankLow(), high = TankHigh();
#ifdef USE_UNDERWATER_LIGHTING
  v.Color = vec4(Tone(OpenWater(way)), 0.0);   // see Nearness
#else
  float size = max(high.x - low.x, 1.5 * (high.y - low.y)) / 60.0;
  // The wall has the same distance in all directions. Sizes on it are relative to the tank.
  vec2 at = vec2(atan(way.x, way.z) * 100.0, (eye.y * 0.35 + way.y * 190.0 * size - TableHeight()) / size);
  // The lamp's light on the wall behind the tank.
  float aside = abs(eye.x * way.z - eye.z * way.x) / max(length(way.xz), 1e-3) / (38.0 * size);
  float spill = exp(-aside * aside * aside) * exp(-pow(max(at.y - 45.0, 0.0) / 50.0, 2.0));
  float up = clamp(at.y / 120.0, 0.0, 1.0);
  vec3 wall = mix(vec3(0.36, 0.325, 0.28), vec3(0.48, 0.445, 0.39), up) + vec3(0.31, 0.345, 0.32) * spill;
  v.Color = vec4(wall, step(0.0, way.z));
  v.Uv0.xy = vec2(at.x + 16.0 - 0.35 * at.y, at.y - 50.0) / vec2(91.2, 86.4) + 0.5;   // falls in at an angle
  v.Uv1 = vec4(CameraPosition.w > 0.5 ? v.World - eye : way, high.z + 22.0 * size);
  vec3 night = IsNight() ? vec3(0.08, 0.13, 0.26) : vec3(1.0);
  v.Uv2 = vec4(mix(vec3(0.09, 0.40, 0.50), vec3(0.04, 0.26, 0.58), _SaltWater) * night, 38.0 * size);
  v.Uv3.xyz = mix(vec3(0.66, 0.91, 0.95), vec3(0.47, 0.79, 0.98), _SaltWater) * night;
#endif
}

@pass Main cull off depth read
@fragment
// Returns the colour of the table at a point. `away` is its distance from the camera.
vec3 Wood(vec2 at, float away) {
  vec2 low = TankLow().xz, high = TankHigh().xz, beyond = max(max(low - at, at - high), 0.0);
#ifdef ROUND_AQUARIUM
  vec2 off = at - 0.5 * (low + high);
  beyond = abs(off) * max(1.0 - _CylinderRadius / max(length(off), 1e-3), 0.0);
#endif
  float grain = mix(textureLod(_Grain, at * vec2(0.01, 0.04), 0.0).r, 0.5, smoothstep(120.0, 320.0, away));
  float beside = length(beyond);
  vec3 wood = mix(vec3(0.30, 0.205, 0.135), vec3(0.44, 0.315, 0.21), grain) * (0.62 + 0.68 * exp(-0.07 * beside));
  if (at.y <= low.y) wood += vec3(0.13, 0.14, 0.12) * exp(-0.3 * beyond.y - 0.5 * beyond.x);
  // The tank's shadow.
  return wood * mix(0.45, 1.0, smoothstep(0.0, 1.3, beside)) * mix(0.8, 1.0, smoothstep(0.0, 7.0, beside));
}
void main() {
  Point p = TakePoint();
#ifdef USE_UNDERWATER_LIGHTING
  Result = p.Color;
#else
  vec3 eye = CameraPosition.xyz, way = p.Uv1.xyz;
  vec3 light = p.Color.rgb;
  light += vec3(0.17, 0.145, 0.09) * p.Color.a * textureLod(_Sunlight, clamp(p.Uv0.xy, 0.0, 1.0), 0.0).r;
  float above = eye.y - TableHeight();
  if (way.y < 0.0 && above > 0.0) {
    vec2 off = way.xz * (above / max(-way.y, 1e-6)), at = eye.xz + off;
    light = mix(Wood(at, length(off)), light, smoothstep(0.0, 1.0, (at.y - p.Uv1.w) / p.Uv2.w));
  }
  light *= _Intensity * (2.0 - _Intensity);   // some light doesn't come from the lamp
  if (IsNight()) light = dot(light, vec3(0.30, 0.59, 0.11)) * vec3(0.6, 0.8, 1.35);
#ifndef ROUND_AQUARIUM
  // A tank without a background: the water glows, paler at the top, and hides the wall.
  vec3 low = TankLow(), high = TankHigh();
  vec3 a = (low - eye) / way, b = (vec3(high.x, min(high.y, _WaterLevel), high.z) - eye) / way;
  vec3 in_ = min(a, b), out_ = max(a, b);
  float leaves = min(out_.x, min(out_.y, out_.z));
#ifdef MIRROR
  const float Share = 0.9;   // everything in a pane's reflection is seen through the tank
#else
  // More at the sides, where the table would be visible.
  float Share = leaves > max(max(in_.x, in_.y), max(in_.z, 0.0)) ? (out_.x < out_.z ? 0.9 : 0.8) : 0.0;
#endif
  float height = clamp((eye.y + way.y * leaves - low.y) / max(high.y - low.y, 1.0), 0.0, 1.0);
  if (IsTankKnown()) light = mix(light, mix(p.Uv2.rgb, p.Uv3.rgb, height), Share);
#endif
  Result = vec4(light, 1.0);
#endif
}
