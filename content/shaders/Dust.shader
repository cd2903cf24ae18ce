// Particles that drift in the water. Uv0: texture coordinates, phase.
@property vector _MyTime 0 0 0 0
@include light
@queue 2880
void Move(inout Vertex v) {
  float t = _MyTime.x * 20.0, turn = v.Uv0.z;
  v.World += vec3(sin(t * 0.23 + turn * 3.0), 0.6 * sin(t * 0.17 + turn * 5.0), sin(t * 0.19 + turn * 7.0)) * 0.8;
}
@pass Main cull off depth read blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  if (p.World.y > _WaterLevel) discard;
  float lit = 0.5 + 0.5 * sin(_MyTime.y * 0.7 + p.Uv0.z * 11.0);   // they glint as they turn
  vec3 light = p.Color.rgb * (AmbientLight.rgb * 0.9 + LightColor * 0.5 * lit);
  // Near the camera they are out of focus, or one would see that they are triangles.
  float sharp = smoothstep(10.0, 35.0, distance(p.World, CameraPosition.xyz));
  Result = vec4(Tone(light), p.Color.a * (0.25 + 0.5 * lit) * sharp);
}
