// Where the water climbs the glass: a bright hairline over a dark one. The second texture coordinate goes up.
@include light
@queue 2890
@pass Main depth read blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  float up = p.Uv0.y, facing = abs(dot(SafeNormal(cross(dFdx(p.World), dFdy(p.World))), ToCamera(p.World)));
  float bright = smoothstep(0.70, 0.82, up) * smoothstep(1.0, 0.93, up), dark = smoothstep(0.0, 0.55, up) * (1.0 - bright);
  vec3 light = AmbientLight.rgb * 2.6 + LightColor * 0.8;
  Result = vec4(Tone(mix(_WaterHazeBottom.rgb * AmbientLight.rgb, light, bright)), max(0.9 * bright, 0.30 * dark) * smoothstep(0.3, 0.7, facing));
}
